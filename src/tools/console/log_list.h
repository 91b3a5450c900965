#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "tools/console/device_console_model.h"

class Button;
class Label;
class Rectangle;
class ScrollView;

/// The position and index of an entry in the console's list. The first row is at the top, and y decreases downwards.
struct DynamicRect {
    Rect mRect;
    int Index = 0;

    /// Returns false if only the edges touch.
    bool Overlaps(const Rect& other) const;
};

/// A row of the console's list. It is reused for whichever entry is scrolled into view.
class DeviceConsoleDynamicItem : public Component {
public:
    using Entry = Universal::QelDevceConsole::LogEntry;
    using Handler = std::function<void(DeviceConsoleDynamicItem&)>;

    const std::optional<DynamicRect>& DRect() const { return mDRect; }
    /// Assigns a position to the row and shows it; nullopt hides the row.
    void DRect(std::optional<DynamicRect> place);
    const Entry& GetData() const { return mData; }
    void SetData(Entry data);

    Handler OnSelectHandler, OnUpdateDataHandler;

protected:
    virtual void OnRenderer() {}

private:
    std::optional<DynamicRect> mDRect;
    Entry mData;

    BOOST_DESCRIBE_CLASS(DeviceConsoleDynamicItem, (Component), (), (), ())
};

namespace Universal::QelDevceConsole {
/// One log line, coloured by its kind.
class DeviceConsoleLogItem : public DeviceConsoleDynamicItem {
public:
    bool IsSelect() const { return isSelect; }
    void IsSelect(bool selected);
    void Created() override;

    Ref<Button> itemButton;
    Ref<Label> itemInfoText;
    int selectIndex = -1;  ///< index of the entry that was selected by tapping this row; -1 if none

protected:
    void OnRenderer() override;

private:
    bool isSelect = false;

    BOOST_DESCRIBE_CLASS(DeviceConsoleLogItem, (DeviceConsoleDynamicItem), (itemButton, itemInfoText), (), ())
};
}  // namespace Universal::QelDevceConsole

/// The content of a scroll view for long logs. Has only as many rows as fit into the view.
class DeviceConsoleDynamicScrollList : public Component {
public:
    using Item = DeviceConsoleDynamicItem;
    using Data = std::vector<Item::Entry>;

    virtual void InitRendererList(Item::Handler OnSelect, Item::Handler OnUpdate);
    /// Keeps a pointer to this vector, which must outlive the list.
    void SetDataProvider(Data& datas);
    Data* GetDataProvider() const { return mDataProviders; }
    void RefreshDataProvider();
    virtual void LocateRenderItemAtTarget(const Item::Entry& target, float delay);
    virtual void LocateRenderItemAtIndex(int index, float delay);
    float GetBlockSizeX() const { return CellSize.x + SpacingSize.x; }
    float GetBlockSizeY() const { return CellSize.y + SpacingSize.y; }

    void Step(float seconds) override;

    Vec2 CellSize, SpacingSize;
    int ColumnCount = 1;
    Ref<SceneObject> RenderGO;

private:
    void SizeFor(int count);
    DynamicRect CellOf(int index) const;
    void Show(const DynamicRect& cell);

    int mRendererCount = 0;
    Vec2 mMaskSize;
    Rect mRectMask;
    Ref<ScrollView> mScrollView;
    Ref<Rectangle> mRectContainer;
    std::vector<Ref<Item>> mList_items;
    int cellCount = 0;
    Data* mDataProviders = nullptr;
    bool mHasInited = false;

    BOOST_DESCRIBE_CLASS(DeviceConsoleDynamicScrollList, (Component), (CellSize, SpacingSize, ColumnCount, RenderGO),
                         (), ())
};

#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "config/row.h"

struct MapObjectData;
struct VegetationData;

enum class EditorType : int { BaseCamp, Level, Player, MountainsSeas };
enum class EditoryLayoutType : int { Vegetation, Object, Purification, SealLock };
enum class BrushStyle : int { None, BoxUp };
enum class DropDownSelectType : int { Layout, Object, BrushStyle };

/// The editor's data for one cell.
struct terrainInfoTableData {
    int xPos = 0, yPos = 0;
    int terrainIndex = 0, vegetationIndex = 0, objectIndex = 0, purificationIndex = 0, sealLockIndex = 0;
};

/// An entry in the editor's palette of objects.
struct SelectItemData {
    bool isSelect = false;
    RowPtr<MapObjectData> data;
};

/// The options of the map editor, and whether it is running. While it runs, the board skips the game logic.
class TerrainEditorModel {
public:
    using Options = std::vector<std::string>;

    static bool IsRunMapEditor() { return isRunMapEditor; }
    static void SetIsRunMapEditor(bool runs) { isRunMapEditor = runs; }

    // The next three arrays hold the texts for the values of `EditorType`, `EditoryLayoutType` and `BrushStyle`.
    static constexpr std::string_view loadTemplateNames[] = {"大本营", "关卡选择", "资料片", "山海经"};
    static constexpr std::string_view editoryLayouts[] = {"草皮", "物件", "遮罩", "锁定"};
    static constexpr std::string_view brushStyleElements[] = {"正常", "拉涂"};
    /// kinds of ground that the editor offers besides plain land
    static constexpr std::string_view terrainElements[] = {"桥面"};

    static const std::vector<RowPtr<VegetationData>>& AllVegetationElements();
    /// Returns the rows of all objects. Reads the table on each call, because it changes with the festival.
    static const std::vector<RowPtr<MapObjectData>>& AllOjbectElements();
    static const Options& PurificationElements();
    static const Options& SealLockElements();

    static Options GetTerrainEditorDropDownOptionData(std::span<const std::string_view> texts);
    static Options GetTerrainEditorDropDownOptionData(const Options& texts) { return texts; }
    /// Returns the descriptions of the objects in the handbook group `index`.
    static Options GetObjectElementsDropDownOptionData(int index);

private:
    static constinit bool isRunMapEditor;
};

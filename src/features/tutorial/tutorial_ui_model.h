#pragma once

#include <optional>
#include <string>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/math.h"

class ITutorialUILoadMessage;
class TutorialUIDataEditor;
enum class TutorialSection : int;
struct TutorialTableData;
struct TutorialUIData;

/// Finds the layout of a step and shows it. Each guide has its own window until it is complete.
class TutorialUIModel {
public:
    static constinit inline Event<void(TutorialSection, int)> Event_OneTutorialClose;
    /// false if the back button has led to the dialogue, which then appears without its animation
    static constinit inline bool playUIAnimation = true;

    /// Forgets all layouts, so that they are read from their files again.
    static void Init();

    static void ShowUI(TutorialSection intervalGuidId, int id);  ///< a step without a layout shows nothing
    static void CloseUI(TutorialSection intervalGuidId, int id);
    static bool IsUIActive(TutorialSection section);
    /// True if a step of the guide can be seen. A step is hidden while its target cannot be touched, for example after
    /// the player has left the window with the target. A guide may block other actions only while this is true.
    static bool ShowsStep(TutorialSection section);
    static void RecycleInstance(TutorialSection section);
    static TutorialUIDataEditor* WindowOf(TutorialSection section);  ///< null if the guide has no window

    // These two functions take world positions.
    static void ChangDragAnimation(TutorialSection section, const std::vector<Vec2>& movingInterval, float time);
    static void ChangeClickPostion(TutorialSection section, Vec3 clickPostion, Vec3 indicatingPostion);

    static std::optional<TutorialUIData> FindUIdata(TutorialSection section, int id);
    static void GetCurrentTableData(TutorialSection section, int id);
    static RowPtr<TutorialTableData>& currentTableData();  ///< row of the step that was shown last
    static ITutorialUILoadMessage& loadDataInterface();

    /// For designers: saves a layout in its guide's file, where it replaces the old layout of the same step.
    static void DataInput(const TutorialUIData& data);
    static void Serialize(int intervalId);

private:
    static std::vector<TutorialUIData> Deserialize(std::string_view name);
    static std::vector<TutorialUIData>& LayoutsOf(TutorialSection section);
};

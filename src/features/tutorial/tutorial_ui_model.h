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

/// Finds the layout of a step and shows it. Each guide has a window of its own until it is complete.
class TutorialUIModel {
public:
    static constinit inline Event<void(TutorialSection, int)> Event_OneTutorialClose;
    static constinit inline bool playUIAnimation = true;  ///< off for a dialogue that the back button leads to

    /// Layouts are read anew after it.
    static void Init();

    static void ShowUI(TutorialSection intervalGuidId, int id);  ///< a step without a layout shows nothing
    static void CloseUI(TutorialSection intervalGuidId, int id);
    static bool IsUIActive(TutorialSection section);
    /// False also while no finger can get at the step's target, as after leaving the window that it stands in. A guide
    /// may keep the player from all else only while this is true.
    static bool ShowsStep(TutorialSection section);
    static void RecycleInstance(TutorialSection section);
    static TutorialUIDataEditor* WindowOf(TutorialSection section);  ///< null when it has none

    // Both take points of the world.
    static void ChangDragAnimation(TutorialSection section, const std::vector<Vec2>& movingInterval, float time);
    static void ChangeClickPostion(TutorialSection section, Vec3 clickPostion, Vec3 indicatingPostion);

    static std::optional<TutorialUIData> FindUIdata(TutorialSection section, int id);
    static void GetCurrentTableData(TutorialSection section, int id);
    static RowPtr<TutorialTableData>& currentTableData();  ///< of the step that was shown last
    static ITutorialUILoadMessage& loadDataInterface();

    /// For designers: puts the layout into its guide's file, in place of the one for the same step.
    static void DataInput(const TutorialUIData& data);
    static void Serialize(int intervalId);

private:
    static std::vector<TutorialUIData> Deserialize(std::string_view name);
    static std::vector<TutorialUIData>& LayoutsOf(TutorialSection section);
};

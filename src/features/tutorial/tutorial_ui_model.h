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

/// Finds the layouts of steps and shows them. Each guide has its own window, which is released when the guide is
/// complete.
class TutorialUIModel {
public:
    static constinit inline Event<void(TutorialSection, int)> Event_OneTutorialClose;
    /// false if the player has gone back a step, so that the dialogue appears without animation
    static constinit inline bool playUIAnimation = true;

    /// Clears the cached layouts, so that they are read from their files again.
    static void Init();

    static void ShowUI(TutorialSection intervalGuidId, int id);  ///< shows nothing if the step has no layout
    static void CloseUI(TutorialSection intervalGuidId, int id);
    static bool IsUIActive(TutorialSection section);
    /// True if the player can see a step of the guide. Check this before a guide blocks anything, or the player could
    /// get stuck.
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

    /// For designers: saves a step's layout in the guide's file.
    static void DataInput(const TutorialUIData& data);
    static void Serialize(int intervalId);

private:
    static std::vector<TutorialUIData> Deserialize(std::string_view name);
    static std::vector<TutorialUIData>& LayoutsOf(TutorialSection section);
};

/*
 * Prepares the window that announces the festival, by placing a running festival in the shared
 * activity list first.
 */
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

static const WindowSample news{"InGameMajorFestivalsAccouncementUI", [] {
                                   constexpr auto kType = MonthlyActivityType::MaojorFestival;
                                   auto& record = MonthlyActivityModel::allMonthActivityDic()[kType];
                                   // The reference writes into the dictionary, so Init and the
                                   // flag below act on the record that the window will find there.
                                   record = std::make_shared<MonthlyActivityBaseData>();
                                   record->Init(kType);
                                   record->SetIsHaveFestivals(true);
                                   UIMgr::ShowUI("InGameMajorFestivalsAccouncementUI");
                               }};

// The part of `PlayerProfile` that festivals use.

#include "engine/device/preferences.h"
#include "features/festival/happiness/happy_forward_cache_data.h"
#include "features/festival/monthly_activity_model.h"
#include "map/saves/save_in_time.h"
#include "storage/saved_record.h"

// Serves as the storage key and is also passed to `ReadRecord` along with the text.
static constexpr std::string_view kHappyForward = "HappyCacheData";

void PlayerProfile::SaveHappyForwardData(const HappyForwardCacheData& rule) {
    Preferences::SetText(kHappyForward, ToJson(rule));
    Flush();
}
std::shared_ptr<HappyForwardCacheData> PlayerProfile::LoadHappyForwardData() {
    return ReadRecord<HappyForwardCacheData>(Preferences::GetText(kHappyForward), kHappyForward);
}

// Saving, loading and clearing build their key from this one template, so they must keep sharing
// it to reach the same record.
static constexpr std::string_view kExchangeTime = "ExchangeActivityCompleteTime_{0}";

// Adds to the stored total instead of replacing it: 120 stored and 30 passed make 150. The call is
// ignored while the exchange is not active.
void PlayerProfile::SaveExchangeActivityCompleteTime(int seconds) {
    if (!MonthlyActivityModel::GetState(MonthlyActivityType::Exchange)) return;
    SaveIntValue(RecordName(kExchangeTime), LoadExchangeActivityCompleteTime() + seconds);
}
int PlayerProfile::LoadExchangeActivityCompleteTime() {
    // The default of 0 lets the first addition start without a stored record.
    return LoadIntValue(RecordName(kExchangeTime), 0);
}
void PlayerProfile::ClearExchangeActivityCompleteTime() {
    DeleteKey(RecordName(kExchangeTime));
}

// Clears three separate stores: the saved data table, the run time, and the cached chapter.
void PlayerProfile::DeleteBigSceneMajorfestivalData() {
    SaveInTime::DeleteDataTable();
    SaveKeyMajorFestivalsRunTime(0);
    Preferences::Delete(RecordName(KeyBigSceneFestivalsChapterCacheData1CacheData));
}

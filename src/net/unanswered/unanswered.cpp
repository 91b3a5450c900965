#include "net/unanswered/unanswered.h"

#include <algorithm>
#include <map>
#include <set>

#include "config/dm_data_id.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_record.h"
#include "core/player/unanswered/own_deed.h"
#include "core/player/unanswered/reserved.h"
#include "engine/base/log.h"
#include "engine/base/parts.h"
#include "engine/scene/frame.h"
#include "net/reports/other_device.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "storage/storage_notices.h"
#include "storage/table_layout.h"

namespace {

constexpr std::string_view kTable = "unanswered", kPurse = "Purse";
constexpr int kGem = static_cast<int>(DMDataID::Gem);
/// A pseudo-currency whose amount falls by one for each gem spent, and never rises. It shows whether a price was paid
/// even if the player has gained gems since.
constexpr int kSpending = 1000;

/// A row that is written at the end of this frame.
struct LateRow {
    std::string name, record;
};

/// The state of the player's rows that is kept only in memory.
struct Memory {
    int player = 0;
    int lastNumber = 0;
    std::map<int, bool> open;     ///< unanswered rows; false if the reply is lost
    std::set<int> answered;       ///< rows to be deleted at the end of this frame
    std::map<int, LateRow> late;  ///< by number
    /// last saved amount of each currency; cleared when no request is unanswered
    std::map<int, int> purse;
    std::map<int, int> unpaid;  ///< while prices are checked: saved amount of each currency, minus the paid prices
    int spentGems = 0;
};
Memory& Now() {
    static Memory memory;
    const int player = PlayerModel::Data().UserID();
    // While nobody is signed in (player 0), keep the previous player's rows: some may still have to be written.
    if (player != 0 && player != memory.player) memory = {.player = player};
    return memory;
}

/// Returns the player's amount of a currency, including reserved prices.
int InPurse(int currency) {
    if (currency == kSpending) return -1 - Now().spentGems;  // never 0, because 0 means that no amount was saved
    const DMDataID id{currency};
    return ComUtil::GetDirectModificationDataCount(id) + Reserved::Of(id);
}

/// Saves the amount of a currency. Rows for amounts have negative numbers.
void KeepPurse(int currency, int amount) {
    Now().purse[currency] = amount;
    UnansweredRecords::Keep(kPurse, TextOf(amount), -currency);
}

struct AnsweredRows {
    std::vector<int> numbers;
};
BOOST_DESCRIBE_STRUCT(AnsweredRows, (), (numbers))

/// Numbers of the rows whose requests were answered, with the result already in a saved board. `Unsettled` skips these
/// rows after a restart, so that no answer is applied twice.
constexpr PlayerRecord<AnsweredRows> kAnsweredRows("AnsweredRows");

ResultTable LoadRows() {
    ResultTable rows = LocalCache::IsOpen() ? LocalCache::LoadTable(kTable) : ResultTable();
    int& last = Now().lastNumber;
    if (last == 0) {
        for (const int number : kAnsweredRows.Load().value_or(AnsweredRows()).numbers) {
            Now().answered.insert(number);
            // the rows with these numbers may still exist, so new rows must not use them
            last = std::max(last, number);
        }
    }
    for (std::size_t row = 0; row < rows.RowCount(); ++row)
        last = std::max(last, static_cast<int>(rows.Integer(row, "number")));
    return rows;
}

void EndRows() {
    Memory& now = Now();
    Transaction all(LocalCache::Connection());
    LocalCache::UpdateTable(kTable, [&](Command& write) {
        for (const auto& [number, row] : now.late) write(number, row.name, row.record);
    });
    for (const int number : now.answered) UnansweredRecords::Delete(number);
    all.Commit();
    now.late.clear();
    now.answered.clear();
    kAnsweredRows.Delete();
}

/// Returns `number`, or a new number if it is 0.
int NumberOf(int number) {
    if (Now().lastNumber == 0) LoadRows();  // finds the last number, and creates the table if it is missing
    return number != 0 ? number : ++Now().lastNumber;
}

int KeptPurse(int currency) {
    const ResultTable rows = LoadRows();
    for (std::size_t row = 0; row < rows.RowCount(); ++row) {
        if (rows.Integer(row, "number") == -currency) return ReadNumber<int>(rows.Text(row, "record")).value_or(0);
    }
    return 0;
}

int& Unpaid(int currency) {
    const auto [unpaid, isFirst] = Now().unpaid.try_emplace(currency);
    if (isFirst) unpaid->second = KeptPurse(currency);
    return unpaid->second;
}

bool HasLeft(int currency, int amount) {
    int& unpaid = Unpaid(currency);
    Now().purse.erase(currency);  // `EndFrame` must not overwrite the saved amount while prices are being checked
    if (amount <= 0 || unpaid - InPurse(currency) < amount) return false;
    unpaid -= amount;  // do not count this payment again for the next price
    return true;
}

/// True if the price was paid, judging by the number of gems ever spent. Returns nullopt for currencies other than
/// gems, or if that number was not saved.
std::optional<bool> IsSpent(int currency, int amount) {
    if (currency != kGem || Unpaid(kSpending) == 0) return {};
    return HasLeft(kSpending, amount);
}

void EndFrame() {
    Memory& now = Now();
    now.unpaid.clear();
    if (!LocalCache::IsOpen()) return;
    if (!now.late.empty() || !now.answered.empty()) WriteOrTell(&EndRows);
    if (now.open.empty()) now.purse.clear();
    if (LocalCache::isGameDropped) return;  // after a sign-out, the amounts are reset and must not be saved
    for (const auto& [currency, amount] : now.purse) {
        if (const int present = InPurse(currency); present != amount) KeepPurse(currency, present);
    }
}
const FrameSystem afterAllElseIsSaved{Phase::Show, &EndFrame, 10};

}  // namespace

int UnansweredRecords::Keep(std::string_view name, const std::string& record, int number) {
    if (!LocalCache::IsOpen()) return number;
    number = NumberOf(number);
    Now().late.erase(number);
    LocalCache::UpdateTable(kTable, [&](Command& write) { write(number, name, record); });
    return number;
}

int UnansweredRecords::KeepSoon(std::string_view name, const std::string& record, int number) {
    if (!LocalCache::IsOpen()) return number;
    number = NumberOf(number);
    Now().late[number] = {std::string(name), record};
    return number;
}

void UnansweredRecords::Await(int number) {
    Now().open[number] = true;
}

void UnansweredRecords::Drop(int number) {
    Now().open.erase(number);
    Now().late.erase(number);
    if (number != 0) Now().answered.insert(number);
}

void UnansweredRecords::SetAnswered() {
    const auto& answered = Now().answered;
    if (!answered.empty()) kAnsweredRows.Set({{answered.begin(), answered.end()}});
}

void UnansweredRecords::Lose(int number, void (*askServer)()) {
    Now().open[number] = false;
    if (askServer) AskAfterReconnect(askServer);
}

std::vector<UnansweredRecords::Row> UnansweredRecords::Unsettled(std::string_view name) {
    std::vector<Row> unsettled;
    const ResultTable rows = LoadRows();
    for (std::size_t row = 0; row < rows.RowCount(); ++row) {
        const int number = static_cast<int>(rows.Integer(row, "number"));
        const auto open = Now().open.find(number);
        const bool mayBeAnswered = open != Now().open.end() && open->second;
        if (rows.Text(row, "name") != name || mayBeAnswered || Now().answered.contains(number)) continue;
        unsettled.push_back({number, rows.Text(row, "record")});
    }
    std::ranges::sort(unsettled, {}, &Row::number);
    return unsettled;
}

void UnansweredRecords::Settle(int number, const std::function<void()>& settle) {
    Now().open.erase(number);
    const OwnDeed earlier;
    const bool isSettled = Guarded([&] {
        if (!LocalCache::IsOpen()) return settle();
        Transaction both(LocalCache::Connection());
        settle();
        Delete(number);
        both.Commit();
    });
    if (!isSettled && LocalCache::IsOpen()) Guarded([&] { Delete(number); });
}

void UnansweredRecords::Delete(int number) {
    Now().late.erase(number);
    Command remove(LocalCache::Connection(), DeleteStatement(TableLayoutOf(kTable), "number"));
    remove(number);
}

void UnansweredPrice::BeginLoad(int spentGems) {
    Now().spentGems = spentGems;
    static constinit bool isCounting = false;
    if (std::exchange(isCounting, true)) return;
    PlayerModel::Data().Event_DiamondChange.Add([](int change) { Now().spentGems += std::max(-change, 0); });
}

UnansweredPrice UnansweredPrice::Of(int currency, int amount) {
    KeepPurse(currency, InPurse(currency));
    if (currency == kGem) KeepPurse(kSpending, InPurse(kSpending));
    return {currency, amount};
}

bool UnansweredPrice::IsPaid() const {
    const std::optional<bool> isSpent = IsSpent(currency, amount);
    if (OtherDevice::HasGoneOn()) return isSpent.value_or(true);
    const bool hasLeft = HasLeft(currency, amount);
    return hasLeft || isSpent.value_or(false);
}

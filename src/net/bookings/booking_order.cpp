/*
 * Keeps one rising counter for all messages and the highest number answered so far. Reports share
 * their number through a pointer: whoever took it before sending sees the real number once `Sent`
 * writes it. `ReportOrder` maps a journal's flows to these pointers until the reports are
 * answered, counted or dropped.
 */
#include "net/bookings/booking_order.h"

#include <algorithm>
#include <limits>
#include <utility>

using Number = BookingOrder::Number;

namespace {

// The highest possible value, so an unsent report sorts behind every numbered message.
constexpr Number kUnsent = std::numeric_limits<Number>::max();

// These start at 1 because 0 is taken: it stands for "no message" and for a dropped report.
constinit Number last = 1, lastReport = 1, lastAnswered = 1, present = 0;
constinit bool isPresentExact = true;

std::shared_ptr<Number>& NextReport() {
    static auto next = std::make_shared<Number>(kUnsent);
    return next;
}

}  // namespace

Number BookingOrder::Next() {
    return ++last;
}
BookingOrder::Place BookingOrder::OfNextReport() {
    return NextReport();
}
Number BookingOrder::OfLastReport() {
    return lastReport;
}
bool BookingOrder::IsHeard(Number message) {
    return lastAnswered >= message;
}

Number BookingOrder::OfReward() {
    return present;
}
bool BookingOrder::IsExact() {
    return isPresentExact;
}
Number BookingOrder::OfNotice() {
    return lastAnswered;
}
void BookingOrder::Answered(Number message) {
    lastAnswered = std::max(lastAnswered, message);
}
void BookingOrder::BeginLine() {
    // Uses up a number and counts it as answered, so all messages numbered before it are heard.
    Answered(Next());
}

BookingOrder::Answering::Answering(Number message, bool isExact)
    : outer(std::exchange(present, message)), wasExact(std::exchange(isPresentExact, isExact)) {}
BookingOrder::Answering::~Answering() {
    present = outer;
    isPresentExact = wasExact;
}

// --- reports

ReportOrder::Place ReportOrder::OfNewReport() {
    // Hands out the shared number that earlier callers of `OfNextReport` already hold, and puts a
    // fresh one in its place for the following report.
    return std::exchange(NextReport(), std::make_shared<Number>(kUnsent));
}

void ReportOrder::Drop(Number& place) {
    // `lastAnswered` starts at 1 and never falls, so `IsHeard` is true for 0 at once.
    place = 0;
}

void ReportOrder::Keep(int flow, Place place) {
    places[flow] = std::move(place);
}

void ReportOrder::Sent(int flow) {
    auto& place = places[flow];
    // null for a report from an earlier run of the game: it was read from a file, without a call of `Keep`
    if (!place) place = std::make_shared<Number>(kUnsent);
    *place = lastReport = BookingOrder::Next();
}

void ReportOrder::Answered(int flow) {
    if (const auto report = places.extract(flow)) BookingOrder::Answered(*report.mapped());
}

void ReportOrder::Counted(int lastFlow) {
    // With `lastFlow` 5 and the flows 4, 5 and 6, this points at 6: 4 and 5 are erased, and 6
    // remains.
    const auto lacking = places.upper_bound(lastFlow);
    for (auto counted = places.begin(); counted != lacking; counted = places.erase(counted)) {
        // Drop a report that was never sent: the server has received another device's report with this number.
        if (*counted->second == kUnsent) Drop(*counted->second);
    }
    // The server lacks these, so they count as unsent until `Sent` gives them a new number.
    for (const auto& [flow, place] : places) *place = kUnsent;
}

void ReportOrder::DropFrom(int firstFlow) {
    const auto first = places.lower_bound(firstFlow);
    // Mark the numbers before erasing, because others may still hold the pointers.
    for (auto dropped = first; dropped != places.end(); ++dropped) Drop(*dropped->second);
    places.erase(first, places.end());
}

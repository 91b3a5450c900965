/*
 * Numbers requests in rising order and remembers whose reply is being handled. Nested `Answering`
 * objects restore the outer number when they end.
 */
#include "net/booking_order.h"

#include <utility>

namespace {
constinit BookingOrder::Number last = 0, answered = 0;  // main thread only
}

BookingOrder::Number BookingOrder::Next() {
    return ++last;
}
BookingOrder::Number BookingOrder::OfReward() {
    return answered;
}

BookingOrder::Answering::Answering(Number request) : outer(std::exchange(answered, request)) {}
BookingOrder::Answering::~Answering() {
    answered = outer;
}

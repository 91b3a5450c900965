/*
 * Builds the exception with which `Reply::As` stops when the reply is empty or has another type.
 */
#include "net/requests/callback.h"

#include <boost/core/demangle.hpp>
#include <stdexcept>

#include "protocol/messages.h"

void Reply::FailToRead(const std::type_info& expected) const {
    const std::string got = message ? message->GetTypeName() : "no message";
    throw std::runtime_error("the server sent " + got + " instead of " + boost::core::demangle(expected.name()));
}

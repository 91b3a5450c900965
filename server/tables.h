#pragma once

#include <boost/json.hpp>
#include <string>
#include <string_view>

/// Rows of a config table. The server reads the files itself, since it runs beside the game.
boost::json::array ReadTable(const std::string& content, std::string_view name);
/// A number of a row; 0 when it is left out.
unsigned NumberIn(const boost::json::value& row, std::string_view key);

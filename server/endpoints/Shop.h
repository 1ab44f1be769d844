#pragma once

#include <cstdint>
#include <string>

namespace kestrune {

class Database;

// The store's own notice that a purchase was paid; its goods go out by mail, once. False when the token is unknown.
bool DeliverPurchase(Database& database, std::int64_t now, const std::string& token);

}  // namespace kestrune

#pragma once

#include <cstdint>

namespace kestrune {

class Database;

// Fills a new database with rivals, guilds and three accounts that are ready to play. These log in as "ready-fresh"
// on the default channel, and as "ready-hour" and "ready-month" on channel 1.
void SeedDatabase(Database& database, std::int64_t now);

}  // namespace kestrune

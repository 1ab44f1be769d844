#pragma once

namespace kestrune {

class Router;

// Each group of endpoints stands in the file of its name.
void AddAccountEndpoints(Router& router);
void AddGuildEndpoints(Router& router);
void AddGuildRaidEndpoints(Router& router);
void AddMailEndpoints(Router& router);
void AddRankingEndpoints(Router& router);
void AddSaveEndpoints(Router& router);
void AddShopEndpoints(Router& router);

}  // namespace kestrune

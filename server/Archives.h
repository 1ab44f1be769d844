#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "server/Message.h"

namespace kestrune {

// Updates of the design tables, kept in a folder as AOS/13/tables.zip.
// The list as the remote configuration carries it.
Json ListArchives(const std::string& folder);
// The path stands below the folder.
ServerReply ReadArchive(const std::string& folder, std::string_view path);

}  // namespace kestrune

/*
 * Runs the steps of the content build one after another from SOURCE to TARGET; the first exception
 * ends the build with exit code 1.
 */
#include <fmt/format.h>

#include <exception>
#include <filesystem>

#include "tools/PlainFiles.h"
#include "tools/art/Atlas.h"
#include "tools/maps/Maps.h"
#include "tools/navigation/NavMeshes.h"
#include "tools/sound/Sounds.h"
#include "tools/tables/Tables.h"

int main(int argc, char** argv) {
  if (argc != 3) {
    fmt::print(stderr, "usage: content-build SOURCE TARGET\n");
    return 2;
  }
  const std::filesystem::path source = argv[1], target = argv[2];
  try {
    kestrune::CopyPlainFiles(source, target);
    kestrune::BuildAtlases(source, target);
    kestrune::BuildNavMeshes(source, target);
    kestrune::BuildSounds(source, target);
    kestrune::BuildTables(source, target);
    // Stays behind BuildTables, which may delete the finished maps among the templates; BuildMaps
    // then copies them there again.
    kestrune::BuildMaps(source, target);
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
  }
}

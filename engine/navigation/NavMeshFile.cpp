#include "engine/navigation/NavMeshFile.h"

#include "engine/base/Gzip.h"

namespace kestrune {

std::string NavMeshFile::Write() const {
  // The names of the gates, a line each, up to an empty line.
  std::string text;
  for (const std::string& gate : gates) text += gate + "\n";
  return Gzip::Compress(text + "\n" + mesh);
}

std::optional<NavMeshFile> NavMeshFile::Read(std::string_view bytes) {
  const std::optional<std::string> unpacked = Gzip::Decompress(bytes);
  if (!unpacked) return std::nullopt;
  NavMeshFile file;
  std::size_t at = 0;
  for (std::size_t end; (end = unpacked->find('\n', at)) != at; at = end + 1) {
    if (end == unpacked->npos) return std::nullopt;
    file.gates.push_back(unpacked->substr(at, end - at));
  }
  file.mesh = unpacked->substr(at + 1);
  return file;
}

}  // namespace kestrune

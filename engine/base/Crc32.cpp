#include "engine/base/Crc32.h"

#include <zlib.h>

namespace kestrune {

std::uint32_t Crc32::Compute(std::string_view data) {
  return std::uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(data.data()), data.size()));
}

}  // namespace kestrune

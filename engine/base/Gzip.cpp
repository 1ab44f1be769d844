#include "engine/base/Gzip.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

namespace kestrune {

namespace {

// Tells zlib to read and write the gzip header around the data.
constexpr int GzipWindow = 15 + 16;

Bytef* Bytes(std::string_view text) {
  return reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
}

}  // namespace

std::string Gzip::Compress(std::string_view data) {
  z_stream stream = {};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::runtime_error("no memory to compress");
  std::string packed(deflateBound(&stream, data.size()), '\0');
  stream.next_in = Bytes(data);
  stream.avail_in = uInt(data.size());
  stream.next_out = Bytes(packed);
  stream.avail_out = uInt(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

std::optional<std::string> Gzip::Decompress(std::string_view bytes, std::size_t limit) {
  z_stream stream = {};
  if (inflateInit2(&stream, GzipWindow) != Z_OK) return std::nullopt;
  stream.next_in = Bytes(bytes);
  stream.avail_in = uInt(bytes.size());
  std::string data;
  int state = Z_OK;
  while (state == Z_OK && data.size() <= limit) {
    const std::size_t filled = data.size();
    data.resize(filled + std::clamp<std::size_t>(filled, 4096, 4 << 20));
    stream.next_out = Bytes(data) + filled;
    stream.avail_out = uInt(data.size() - filled);
    state = inflate(&stream, Z_NO_FLUSH);
    data.resize(data.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  if (state != Z_STREAM_END || data.size() > limit) return std::nullopt;
  return data;
}

}  // namespace kestrune

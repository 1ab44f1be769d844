#include "engine/base/ZipArchive.h"

#include <zip.h>

#include <stdexcept>

namespace kestrune {

void ZipArchive::Close::operator()(zip* archive) const {
  zip_discard(archive);
}

std::optional<ZipArchive> ZipArchive::Open(std::string content) {
  // The library would accept zero bytes as an archive without entries.
  if (content.empty()) return std::nullopt;
  ZipArchive result;
  result.bytes = std::make_unique<std::string>(std::move(content));
  zip_source_t* source = zip_source_buffer_create(result.bytes->data(), result.bytes->size(), 0, nullptr);
  if (!source) return std::nullopt;
  result.archive.reset(zip_open_from_source(source, ZIP_RDONLY, nullptr));
  if (!result.archive) {
    zip_source_free(source);
    return std::nullopt;
  }
  const auto count = zip_get_num_entries(result.archive.get(), 0);
  for (zip_int64_t i = 0; i < count; ++i) {
    zip_stat_t facts;
    if (zip_stat_index(result.archive.get(), i, 0, &facts) != 0 || !(facts.valid & ZIP_STAT_NAME)) return std::nullopt;
    result.entries.push_back({facts.name, facts.size});
  }
  return result;
}

std::optional<std::string> ZipArchive::Read(std::size_t index, std::size_t limit) const {
  const Entry& entry = entries.at(index);
  if (entry.size > limit) return std::nullopt;
  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive.get(), index, 0), &zip_fclose);
  if (!file) return std::nullopt;
  // Reading past the end makes the library compare the checksum.
  std::string content(entry.size + 1, '\0');
  std::size_t filled = 0;
  while (filled < content.size()) {
    const auto count = zip_fread(file.get(), content.data() + filled, content.size() - filled);
    if (count < 0) return std::nullopt;
    if (count == 0) break;
    filled += count;
  }
  if (filled != entry.size) return std::nullopt;
  content.resize(filled);
  return content;
}

std::string ZipArchive::Make(std::span<const std::pair<std::string, std::string>> files) {
  const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> target(
      zip_source_buffer_create(nullptr, 0, 0, nullptr), &zip_source_free);
  // Closing the archive releases one hold on the target, so that it needs a second one.
  zip_source_keep(target.get());
  std::unique_ptr<zip, Close> archive(zip_open_from_source(target.get(), ZIP_CREATE | ZIP_TRUNCATE, nullptr));
  if (!archive) throw std::runtime_error("no memory for an archive");
  for (const auto& [path, content] : files) {
    zip_source_t* source = zip_source_buffer(archive.get(), content.data(), content.size(), 0);
    if (zip_file_add(archive.get(), path.c_str(), source, ZIP_FL_ENC_UTF_8 | ZIP_FL_OVERWRITE) < 0) {
      zip_source_free(source);
      throw std::runtime_error("cannot add " + path + " to the archive");
    }
  }
  if (zip_close(archive.get()) != 0) throw std::runtime_error(zip_strerror(archive.get()));
  archive.release();

  zip_stat_t facts = {};
  zip_source_stat(target.get(), &facts);
  std::string bytes(facts.size, '\0');
  zip_source_open(target.get());
  zip_source_read(target.get(), bytes.data(), bytes.size());
  zip_source_close(target.get());
  return bytes;
}

}  // namespace kestrune

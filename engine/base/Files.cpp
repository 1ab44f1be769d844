#include "engine/base/Files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>
#include <mutex>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"

namespace kestrune {

namespace {

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

Files::Path chosenFolder;

Files::Path UsualFolder() {
  const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath(nullptr, "kestrune"), &SDL_free);
  return folder ? Files::Path(folder.get()) : std::filesystem::current_path();
}

// Closes an open file or folder at the end of its scope. New files are for their owner alone.
class Descriptor {
 public:
  Descriptor(const Files::Path& path, int flags) : number(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;
  ~Descriptor() {
    if (IsOpen()) close(number);
  }

  bool IsOpen() const { return number >= 0; }
  bool Flush() const { return fsync(number) == 0; }
  bool WriteAll(std::string_view bytes) const {
    while (!bytes.empty()) {
      const ssize_t written = write(number, bytes.data(), bytes.size());
      if (written < 0 && errno != EINTR) return false;
      if (written > 0) bytes.remove_prefix(written);
    }
    return true;
  }
  std::optional<std::string> ReadAll() const {
    std::string bytes;
    struct stat facts;
    if (fstat(number, &facts) != 0) return std::nullopt;
    // One byte more than expected, so that a file that has not grown needs no second round.
    std::size_t filled = 0;
    for (std::size_t room = facts.st_size + 1;; room = filled + 65536) {
      bytes.resize(room);
      while (filled < room) {
        const ssize_t count = read(number, bytes.data() + filled, room - filled);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return std::nullopt;
        if (count == 0) {
          bytes.resize(filled);
          return bytes;
        }
        filled += count;
      }
    }
  }

 private:
  int number;
};

bool Report(const char* what, const Files::Path& path, const std::string& reason) {
  Log::Error("Cannot {} {}: {}", what, path.string(), reason);
  return false;
}
bool Report(const char* what, const Files::Path& path) {
  return Report(what, path, std::strerror(errno));
}

}  // namespace

const Files::Path& Files::DataFolder() {
  if (!chosenFolder.empty()) return chosenFolder;
  static const Path usual = UsualFolder();
  return usual;
}

void Files::SetDataFolder(Path folder) {
  // Lets the work in the background end first: it may still use the old folder.
  Tasks::WaitForWorkers();
  chosenFolder = std::move(folder);
}

bool Files::Exists(const Path& path) {
  std::error_code error;
  return std::filesystem::exists(path, error);
}

std::optional<std::string> Files::Read(const Path& path) {
  const Descriptor file(path, O_RDONLY);
  if (!file.IsOpen() && errno == ENOENT) return std::nullopt;
  std::optional<std::string> bytes;
  if (file.IsOpen()) bytes = file.ReadAll();
  if (!bytes) Report("read", path);
  return bytes;
}

std::optional<std::string> Files::ReadText(const Path& path) {
  std::optional<std::string> text = Read(path);
  if (text && text->starts_with(ByteOrderMark)) text->erase(0, ByteOrderMark.size());
  return text;
}

bool Files::Write(const Path& path, std::string_view bytes) {
  // Two writers of one file would share its temporary file.
  static std::mutex writing;
  const std::lock_guard lock(writing);

  const Path folder = path.has_parent_path() ? path.parent_path() : Path(".");
  if (!MakeFolder(folder)) return false;
  Path temporary = path;
  temporary += ".new";
  {
    const Descriptor file(temporary, O_WRONLY | O_CREAT | O_TRUNC);
    if (!file.IsOpen() || !file.WriteAll(bytes) || !file.Flush()) {
      Report("write", path);
      unlink(temporary.c_str());
      return false;
    }
  }
  if (rename(temporary.c_str(), path.c_str()) != 0) {
    Report("replace", path);
    unlink(temporary.c_str());
    return false;
  }
  // The new name lasts only once the folder is on the disk too.
  const Descriptor entry(folder, O_RDONLY | O_DIRECTORY);
  if (entry.IsOpen()) entry.Flush();
  return true;
}

bool Files::WriteText(const Path& path, std::string_view text) {
  return Write(path, std::string(ByteOrderMark).append(text));
}

bool Files::Delete(const Path& path) {
  return unlink(path.c_str()) == 0 || errno == ENOENT || Report("delete", path);
}

bool Files::MakeFolder(const Path& path) {
  std::error_code error;
  std::filesystem::create_directories(path, error);
  return !error || Report("make the folder", path, error.message());
}

}  // namespace kestrune

#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace kestrune {

// Lines for the developer. Errors are counted, so that a tour or a test can insist on none.
class Log {
 public:
  enum class Level { Info, Warning, Error };
  using Listener = std::function<void(Level, std::string_view)>;

  template <class... Args>
  static void Info(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::Info, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Warning(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::Warning, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Error(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::Error, fmt::format(format, std::forward<Args>(args)...));
  }

  static void Write(Level level, std::string_view text);
  static int ErrorCount();

  // While one lives, lines go to it instead of the error stream; tests read what was said.
  class Capture {
   public:
    explicit Capture(Listener listener);
    Capture(const Capture&) = delete;
    Capture& operator=(const Capture&) = delete;
    ~Capture();

   private:
    Listener previous;
  };
};

}  // namespace kestrune

#pragma once

#include <string>
#include <string_view>

namespace kestrune {

// Facts about the device, and what it does for any program.
class Device {
 public:
  static std::string Name();
  static std::string Model();
  // The operating system with its version.
  static std::string System();
  // Random, made at the first call on this device and kept.
  static const std::string& Id();
  // The language that the system is set to, with the region where it says so: "ko" or "zh_TW".
  static std::string Language();
  // From 0 to 1; 1 without a battery.
  static float Battery();
  static bool HasKeyboard();

  // Gives what the program has freed back to the system. It takes a moment, and may be called from any thread.
  static void ReleaseUnusedMemory();
  // To be called at the start of a program that reads pictures. Otherwise, once a page of pictures has been freed, the
  // C library keeps later blocks of that size for good, in each thread that reads one.
  static void GiveBackLargeBlocks();
  // To be called at the start of a program that nobody plays: what it draws and sounds goes nowhere, and Ctrl-C ends it
  // at once. In the game itself, Ctrl-C means that the player wants to quit, and it saves first.
  static void WorkUnseen();
  static void KeepScreenOn();
  // Hands a web address or a store link to the system; everything else is refused.
  static bool OpenAddress(const std::string& address);
  // The program ends after this frame, as if the player had closed it.
  static void Quit();
  // Whether Quit was called since this was last asked; for the loop that runs the frames.
  static bool TakeQuitRequest();
};

}  // namespace kestrune

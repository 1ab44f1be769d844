#pragma once

#include <filesystem>
#include <string_view>

#include "engine/draw/Png.h"
#include "engine/scene/Component.h"

namespace kestrune {

// Walks through the game without a player and takes pictures, to be looked at. Each walk is a routine in a world of its
// own, with the same chance and the same clock each time:
//
//   WALK(Mail) {
//     RunningGame::Start();  // has the texts
//     Template::Find("HUD/MailPopup")->Make(MakeScreen());
//     co_await Seconds{1};
//     tour.Picture("mail");
//   }
class Tour {
 public:
  using Walk = Routine (*)(Tour& tour);
  struct Registration {
    Registration(std::string_view name, Walk walk);
  };

  // Without pictures the walks are checked all the same, in a fraction of the time.
  Tour(std::filesystem::path folder, bool takesPictures) : folder(std::move(folder)), takesPictures(takesPictures) {}

  // The walks whose names contain the word; of these, every `shards`-th one.
  struct Choice {
    std::string_view word;
    int shard = 0, shards = 1;
  };
  // In the order of their names. False when one did not end, an error was logged on the way, a text or sprite was
  // missing, or a picture had a fault of layout.
  bool Run(const Choice& choice);

  // Writes what is to be seen now into a numbered file.
  void Picture(std::string_view name);
  // Keeps a picture at half its size. Sheets writes all kept pictures side by side.
  void AddToSheet();
  void Sheets(std::string_view name);
  // Waits. A tour with pictures draws every frame meanwhile, which is slow: trails and after-images form only then.
  Routine Watch(float seconds);

 private:
  void Run(std::string_view name, Walk walk);
  Pixels TakeChecked();
  void Write(std::string_view name, const Pixels& pixels);

  std::filesystem::path folder;
  bool takesPictures;
  std::string_view walkName;
  int pictures = 0;
  std::vector<Pixels> kept;
};

// A camera with the interface on it, and nothing else.
Object* MakeScreen();

#define WALK(Name)                                                     \
  static Routine Walk##Name(Tour& tour);                               \
  static const Tour::Registration registered##Name(#Name, Walk##Name); \
  static Routine Walk##Name([[maybe_unused]] Tour& tour)

}  // namespace kestrune

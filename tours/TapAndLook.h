#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

// Taps the button, and takes a picture so many real seconds later.
inline Routine TapAndLook(Tour& tour, Ref<Button> button, std::string picture, float seconds = 0.5f) {
  co_await Finger::Tap(button->object);
  co_await RealSeconds{seconds};
  tour.Picture(picture);
}

}  // namespace kestrune

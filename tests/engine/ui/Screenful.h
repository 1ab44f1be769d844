#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Units.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace kestrune {

// A world with an interface on a screen of the reference size, and fingers to touch it. Places are measured in
// interface units from the centre.
class Screenful : public testing::Test {
 protected:
  Screenful() {
    Screen::SetSize(ReferenceSize);
    Object::Make("Camera")->Add<Camera>()->ForInterface = true;
  }
  ~Screenful() override { ContentFiles::RemovePut(); }

  // Makes a canvas with these widgets.
  void Fill(const std::string& children) {
    static int number = 0;
    const std::string path = "Screen" + std::to_string(number++);
    ContentFiles::Put("templates/" + path + ".json", R"({"Canvas":{},"children":[)" + children + "]}");
    EXPECT_THAT(Template::Check(path), testing::IsEmpty());
    canvas = Template::Find(path)->Make();
    world.Step(0.016f);
  }

  void Add(InputEvent::Kind kind, int finger, Vec2 place) {
    Input::Add({.kind = kind, .finger = finger, .position = Screen::Size() / 2 + place});
    world.Step(0.016f);
  }
  void Down(int finger, Vec2 place) { Add(InputEvent::Kind::TouchDown, finger, place); }
  void MoveTo(int finger, Vec2 place) { Add(InputEvent::Kind::TouchMove, finger, place); }
  void Up(int finger, Vec2 place) { Add(InputEvent::Kind::TouchUp, finger, place); }

  void Touch(const std::vector<Vec2>& way) {
    Down(1, way.front());
    for (const Vec2 place : way) MoveTo(1, place);
    Up(1, way.back());
  }
  void Tap(Vec2 place) { Touch({place}); }

  World world;
  Ref<Object> canvas;
};

}  // namespace kestrune

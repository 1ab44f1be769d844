#pragma once

#include <string>

namespace kestrune {

// The sprite of the frame around things of that grade; 0 is the plainest one.
inline std::string GradeBox(int grade) {
  return "ui_item_box_" + std::to_string(grade);
}

}  // namespace kestrune

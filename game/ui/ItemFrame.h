#pragma once

namespace kestrune {

// Gives the cell around an icon the colour of its item. Keys of other things leave the cell as it is.
void FrameAsItem(class Image& icon, int itemKey);

}  // namespace kestrune

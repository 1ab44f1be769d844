#include "harness/LongList.h"
#include "tours/Tour.h"

namespace kestrune {

WALK(LongList) {
  const Ref<LongList> list = LongList::Make(MakeScreen(), 5000);
  list->ScrollTo(2500);
  co_await Seconds{0.5f};
  tour.Picture("in the middle");
  list->ScrollToLast();
  co_await NextFrame{};
  tour.Picture("at its end");
}

}  // namespace kestrune

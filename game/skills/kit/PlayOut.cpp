/*
 * Turns the events of an animation into steps of a coroutine. The handlers only write to a shared
 * record; the loop waits for a key or the end and makes the caller's calls itself. Keys still
 * waiting when the end comes are handed over before the completion call.
 */
#include "game/skills/kit/PlayOut.h"

#include <memory>

#include "game/skills/kit/Casting.h"

namespace kestrune {

Routine PlayOut(Player& caster, std::string animation, std::function<void(std::string_view)> atKey,
                std::function<void()> atCompletion) {
  struct Heard {
    std::vector<std::string> keys;
    bool completed = false;
  };
  // Both handlers hold the record by value, so a late event still finds it when the routine has
  // ended.
  const auto heard = std::make_shared<Heard>();
  const PlayedAnimation played = (atKey ? PlayWithKeys(caster, animation, [] {}) : Play(caster, animation))
                                     .OnEvent([heard](std::string_view key) { heard->keys.emplace_back(key); })
                                     .OnComplete([heard] { heard->completed = true; });
  // The figure of a form that has been left stands still, and would never complete.
  const auto isOver = [&, figure = caster.SkeletonAnim()] {
    return played.IsDone() || caster.SkeletonAnim() != figure;
  };
  while (!isOver() || !heard->keys.empty()) {
    co_await Until{[&] { return isOver() || !heard->keys.empty(); }};
    // The list is emptied before the calls, so a key that arrives during one goes to the next
    // round and does not change the list being walked.
    for (const std::string& key : std::exchange(heard->keys, {}))
      if (atKey) atKey(key);
  }
  if (heard->completed && atCompletion) atCompletion();
}

}  // namespace kestrune

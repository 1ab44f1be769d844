#include "game/battle/units/ai/BehaviourTreeRunner.h"

#include <utility>

#include "engine/navigation/NavAgent.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(BehaviourTreeRunner);

void BehaviourTreeRunner::OnStart() {
  context = {Get<Player>(), Get<NavAgent>()};
  InitTree();
}

void BehaviourTreeRunner::InitTree() {
  // Before OnStart there is no unit yet; OnStart makes the copy.
  if (!context.Player || !tree) return;
  Replace((running ? *running : *tree).Clone());
  running->Bind(context);
}

void BehaviourTreeRunner::Restart() {
  // Units come from the pool all the time: their copy serves again, unless it is being ticked.
  if (running && !isTicked && tree && running->rootNode->written == &*tree->rootNode) return running->Reset();
  Replace(nullptr);
  InitTree();
}

void BehaviourTreeRunner::Replace(std::unique_ptr<BehaviourTree> copy) {
  if (std::exchange(isTicked, false)) retired = std::move(running);
  running = std::move(copy);
}

void BehaviourTreeRunner::OnFrame() {
  if (!running) return;
  isTicked = true;
  running->Update();
  isTicked = false;
  retired = nullptr;
}

}  // namespace kestrune

#include "game/battle/units/ai/BehaviourTreeRunner.h"

#include "engine/navigation/NavAgent.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/ai/BehaviourTree.h"

namespace kestrune {

REGISTER(BehaviourTreeRunner);

void BehaviourTreeRunner::OnStart() {
  context = {Get<Player>(), Get<NavAgent>()};
  InitTree();
}

void BehaviourTreeRunner::InitTree() {
  // Asked before its first frame, it makes its copy there.
  if (!context.Player || !tree) return;
  running = (running ? *running : *tree).Clone();
  running->Bind(context);
}

void BehaviourTreeRunner::Restart() {
  // Units come from the pool all the time: their copy serves again, unless it is being ticked.
  if (running.use_count() == 1 && tree && running->rootNode->written == &*tree->rootNode) return running->Reset();
  running = nullptr;
  InitTree();
}

void BehaviourTreeRunner::OnFrame() {
  if (const std::shared_ptr<BehaviourTree> ticked = running) ticked->Update();
}

}  // namespace kestrune

#include "game/battle/units/ai/Node.h"

#include "engine/scene/FieldFiller.h"

namespace kestrune {

namespace ai {

REGISTER(Node);

Node::State Node::Update() {
  if (!started) {
    OnStart();
    started = true;
  }
  state = OnUpdate();
  if (state != State::Running) {
    OnStop();
    started = false;
  }
  return state;
}

void Node::Abort() {
  Traverse(*this, [](Node& node) {
    node.started = false;
    node.state = State::Running;
    node.OnStop();
  });
}

}  // namespace ai

void ContentType<ai::Child>::Read(ai::Child& field, const Json& value, ContentReader& reader) {
  const bool hasFields = value.Members().size() == 1;
  const std::string& name = hasFields ? value.Members().front().first : value.AsText();
  const ClassInfo* info = ClassInfo::Find(name);
  if (!info || !info->make || !info->Is(ai::Node::StaticClass()))
    return reader.Error("knows no step of a behaviour tree \"" + name + "\"");
  std::unique_ptr<ai::Node> node(static_cast<ai::Node*>(info->make()));
  FillFields(*node, hasFields ? value.Members().front().second : Json(), reader);
  field = std::move(node);
}

}  // namespace kestrune

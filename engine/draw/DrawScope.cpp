/*
 * Scopes append themselves to their object's list when built, unhook when destroyed, and raise
 * Object::treeStamp both times. A group hands its layer, order and height down through DrawState.
 */
#include "engine/draw/DrawScope.h"

namespace kestrune {

REGISTER(DrawScope);
REGISTER(DrawGroup);

DrawScope::DrawScope() {
  DrawScope** link = &object->drawScopes;
  while (*link) link = &(*link)->next;
  *link = this;
  ++Object::treeStamp;
}

DrawScope::~DrawScope() {
  DrawScope** link = &object->drawScopes;
  while (*link != this) link = &(*link)->next;
  *link = next;
  ++Object::treeStamp;
}

void DrawGroup::Apply(DrawState& state) const {
  state.layer = Layer;
  state.order = Order;
  state.StandAt(object->ToWorld().ty);
}

}  // namespace kestrune

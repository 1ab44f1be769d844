/*
 * Keeps an object's drawables in a linked list in order of construction, and raises
 * Object::treeStamp at each change.
 */
#include "engine/draw/Drawable.h"

namespace kestrune {

REGISTER(Drawable);

Drawable::Drawable() {
  Drawable** link = &object->drawables;
  while (*link) link = &(*link)->next;
  *link = this;
  ++Object::treeStamp;
}

Drawable::~Drawable() {
  Drawable** link = &object->drawables;
  while (*link != this) link = &(*link)->next;
  *link = next;
  ++Object::treeStamp;
}

}  // namespace kestrune

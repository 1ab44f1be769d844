#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

class ClassTreeItem;

// All classes, and the ways between them.
class ClassTreePopup : public ContentWindow {
  CONTENT(ClassTreePopup);

 public:
  FIELD(Ref<class Label>, Dia);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(std::vector<Ref<ClassTreeItem>>, ClassItems);

  void Initialize();
  // Marks the hero's class, lights the way to it and scrolls there.
  void SetCurrentClassItem();

 private:
  void BindButtons() override;
  void Close() override;
  Ref<ClassTreeItem> FindItem(int heroClass) const;
  void SetTreeArrow(int heroClass);
  void MoveToCurrentItem(Object& item);
};

}  // namespace kestrune

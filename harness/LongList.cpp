#include "harness/LongList.h"

#include "engine/base/TextFormat.h"
#include "engine/scene/ContentFiles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(LongList);

Ref<LongList> LongList::Make(Object* screen, int rows) {
  ContentFiles::Put("templates/LongListRow.json", R"({
    "use": "Block/Row", "size": [604, 104], "ListViewItem": {}, "children": [
      {"name": "Rank", "use": "Text/Heading", "anchor": "left", "at": [62, 2], "size": [100, 40]},
      {"name": "Face", "use": "Block/Picture", "with": {"size": [84, 84]}, "anchor": "left", "at": [162, 2]},
      {"name": "Name", "use": "Text/Strong", "anchor": "left", "pivot": "left", "at": [220, 2], "size": [200, 40], "Label": {"Align": "Left"}},
      {"use": "Information/Tag", "with": {"label": "Score", "size": [160, 48]}, "anchor": "right", "pivot": "right", "at": [-16, 2]}]})");
  ContentFiles::Put("templates/LongList.json", R"({
    "use": "Block/Window", "with": {"title": "Ranking", "size": [680, 1080]}, "children": [
      {"use": "Block/Well", "anchor": "stretch", "size": [0, 0], "children": [
        {"anchor": "stretch", "size": [-8, -12], "Mask": {}, "ScrollView": {},
         "LongList": {"ElementPrefab": "LongListRow", "CenterAlignment": true, "ContentPadding": 8, "ElementSpacing": [0, 8]},
         "children": [{"name": "Content", "size": [0, 0]}]}]}]})");
  const auto list = Template::Find("LongList")->Make(screen)->GetInChildren<LongList>();
  list->SetElementCount(rows);
  return list;
}

void LongList::UpdateElement(ListViewItem& item) {
  const Object& row = *item.object;
  row.Find("Rank")->Get<Label>()->SetText(FormatText("{0:N0}", item.Index + 1));
  row.Find("Face")->Get<Image>()->Sprite = Sprite::Find(FormatText("icon_profile_{0}", item.Index % 40));
  row.Find("Name")->Get<Label>()->SetText(FormatText("Hero{0:D4}", item.Index * 7919 % 10000));
  row.Find("Score")->Get<Label>()->SetText(FormatText("{0:N0}", 999999 - item.Index * 173));
}

}  // namespace kestrune

#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "tours/Tour.h"

namespace kestrune {

// Every page of blocks and widgets.
WALK(Gallery) {
  Object* const screen = MakeScreen();
  for (const std::string& file : ContentFiles::List("templates/Gallery")) {
    const std::string path = file.substr(sizeof "templates", file.rfind('.') - sizeof "templates");
    const Ref<Object> page = Template::Find(path)->Make(screen);
    co_await Seconds{1};
    tour.Picture(page->Name);
    page->Destroy();
    co_await NextFrame{};
  }
}

}  // namespace kestrune

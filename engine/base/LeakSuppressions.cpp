// The emoji font, the SVG library and the software renderer keep caches until the end, gettext the name of each file
// that it has read, and the message bus where it looked for a session that isn't there. The leak checker would take
// these for leaks.
extern "C" {
const char* __lsan_default_options();
const char* __lsan_default_options() {
  return "print_suppressions=0";
}
const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() {
  return "leak:fontconfig\nleak:librsvg\nleak:pango\nleak:glib\nleak:libgettextpo\nleak:libgallium\nleak:libdbus\n";
}
}

/*
 * Resolves a method named in content to a component once, at reading, and calls it by name at each
 * Run.
 */
#include "engine/scene/MethodCall.h"

#include "engine/scene/Component.h"

namespace kestrune {

// Does nothing once the target is gone; an exception from the method is logged and goes no
// further.
void MethodCall::Run() const {
  if (Component* component = target.Get())
    Guarded(component, method.c_str(), [&] { component->GetClass().Call(component, method); });
}

void ContentType<MethodCall>::Read(MethodCall& field, const Json& value, ContentReader& reader) {
  const std::string& text = value.AsText();
  // The last dot splits the text: "HUD/MailPopup.Close" gives the object "HUD/MailPopup" and the
  // method "Close", and ".Play" has its dot at 0, which means the component's own object.
  const std::size_t dot = text.rfind('.');
  if (dot == std::string::npos) return reader.Error("wants a method such as \"MailPopup.Close\"");
  field.method = text.substr(dot + 1);
  // The loop runs on after a match, so the last component with the method is taken.
  if (const Object* object = reader.FindObject(dot == 0 ? "." : text.substr(0, dot)))
    for (const auto& component : object->Components())
      if (component->GetClass().HasMethod(field.method)) field.target = component.get();
  if (!field.target) reader.Error("finds no method \"" + text + "\"");
}

// The target must lead to the copied component, or the copy would call into the template.
void ContentType<MethodCall>::Copy(MethodCall& to, const MethodCall& from, ContentCopier& copier) {
  to.method = from.method;
  ContentType<Ref<Component>>::Copy(to.target, from.target, copier);
}

}  // namespace kestrune

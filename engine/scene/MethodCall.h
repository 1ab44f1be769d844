#pragma once

#include <string>

#include "engine/scene/FieldType.h"

namespace kestrune {

// A method that content names: "MailPopup.Close" calls Close on a component of the object MailPopup, ".Play" on one of
// the same object. The class opens it with METHOD(Close).
class MethodCall {
 public:
  void Run() const;

 private:
  friend struct ContentType<MethodCall>;
  Ref<Component> target;
  std::string method;
};

template <>
struct ContentType<MethodCall> {
  static void Read(MethodCall& field, const Json& value, ContentReader& reader);
  static void Copy(MethodCall& to, const MethodCall& from, ContentCopier& copier);
};

}  // namespace kestrune

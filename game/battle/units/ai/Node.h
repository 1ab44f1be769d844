#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Vector.h"
#include "engine/scene/Class.h"

namespace kestrune {

class NavAgent;
class Player;

namespace ai {

// What all steps of one tree know of their unit.
struct Context {
  Ref<class Player> Player;
  Ref<NavAgent> agent;
};

// What all steps of one tree share.
struct Blackboard {
  Vec3 moveToPosition;
};

// A value that belongs to the running of a step: copies of the step begin with a fresh one.
template <class T>
struct Working {
  T value{};

  Working() = default;
  Working(const Working&) {}
  Working& operator=(const Working&) = delete;
  Working& operator=(T newValue) {
    value = std::move(newValue);
    return *this;
  }
  operator const T&() const { return value; }
};

// A step of a behaviour tree. It is ticked once a frame while it runs: OnStart at its first tick, then OnUpdate at
// each, and OnStop in the tick in which it succeeds or fails.
class Node : public Authored {
 public:
  using Self = Node;
  using Super = void;
  static const ClassInfo& StaticClass();
  const ClassInfo& GetClass() const override { return StaticClass(); }
  CONTENT_MEMBERS;

  enum class State { Running, Failure, Success };

  State state = State::Running;
  bool started = false;
  const Context* context = nullptr;
  Blackboard* blackboard = nullptr;
  // The step in the author's tree that this one was copied from. It lives for the whole run, so callbacks that may
  // outlast the copy read their settings there.
  const Node* written = this;
  // What it is for, in the author's words.
  FIELD(std::string, description);

  State Update();
  // Stops it and everything below it, also what never started.
  void Abort();

  // With all below it. Copies keep the state, but not the Working values.
  virtual std::unique_ptr<Node> Clone() const = 0;
  virtual std::span<const class Child> Children() const { return {}; }

 protected:
  virtual void OnStart() {}
  virtual void OnStop() {}
  virtual State OnUpdate() = 0;
};

// A step that belongs to another and is copied with it. Content writes it as the name of its class, or as an object
// with that name and its fields: "IdleAction", {"Wait": 2}, {"Selector": ["CheckMoveCenterAction", {"Wait":
// {"duration": 2}}]}.
class Child {
 public:
  Child() = default;
  Child(std::unique_ptr<Node> node) : node(std::move(node)) {}
  Child(const Child& other) : node(other.node ? other.node->Clone() : nullptr) {}
  Child(Child&&) = default;
  Child& operator=(Child other) {
    node = std::move(other.node);
    return *this;
  }

  explicit operator bool() const { return node != nullptr; }
  Node* operator->() const { return node.get(); }
  Node& operator*() const { return *node; }

 private:
  std::unique_ptr<Node> node;
};

// Calls back for a step and then for all below it, in their order.
template <class Visitor>
void Traverse(Node& node, const Visitor& visit) {
  visit(node);
  for (const Child& child : node.Children())
    if (child) Traverse(*child, visit);
}

}  // namespace ai

template <>
struct ContentType<ai::Child> {
  static void Read(ai::Child& field, const Json& value, ContentReader& reader);
  // A step cannot be found by the name of its field: content has to write it.
  static bool Fill(ai::Child& field, std::string_view, ContentReader&) { return bool(field); }
  static void Copy(ai::Child& to, const ai::Child& from, ContentCopier&) { to = from; }
};

}  // namespace kestrune

// Opens a step of a behaviour tree to content files and to copying. What follows it is private.
#define NODE(T)                                                \
  CONTENT(T);                                                  \
                                                               \
 public:                                                       \
  std::unique_ptr<kestrune::ai::Node> Clone() const override { \
    return std::make_unique<T>(*this);                         \
  }                                                            \
                                                               \
 private:                                                      \
  static_assert(true)

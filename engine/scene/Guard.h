#pragma once

#include <exception>

namespace kestrune {

class Component;

// Logs what went wrong and where.
void ReportFailure(const Component* where, const char* what, const char* error);

// Runs game code that the engine calls: a failure ends only this call, and the frame goes on.
template <class Call>
void Guarded(const Component* where, const char* what, Call&& call) {
  try {
    call();
  } catch (const std::exception& error) {
    ReportFailure(where, what, error.what());
  }
}

}  // namespace kestrune

#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace kestrune {

// Runs `work` unless its inputs are the same as when it last succeeded. Inputs are files or whole folders; name the
// folder of the code that does the work among them.
void RunStep(const std::filesystem::path& target, const std::string& name,
             const std::vector<std::filesystem::path>& inputs, const std::function<void()>& work);

}  // namespace kestrune

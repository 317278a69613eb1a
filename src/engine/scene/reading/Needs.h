#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Resources;

// An asset as a file of the resources names it.
struct Need {
    std::string_view type;
    std::string name;
};

// The templates, pictures and sounds that a scene names, that `others` are, and that all templates among them name.
// What is inside comes first, so that none takes long when they are loaded in this order. From any thread.
std::vector<Need> NeedsOf(const Resources& resources, const std::string& scene, const std::vector<std::string>& others);

}  // namespace engine

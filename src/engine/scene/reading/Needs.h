#pragma once
#include "engine/time/Task.h"

namespace engine {

class Entity;
class Resources;

// An asset as a file of the resources names it.
struct Need {
    std::string_view type;
    std::string name;
};

// The templates, pictures and sounds that a scene names, that `others` are, and that all templates among them name.
// What is inside comes first, so that none takes long when they are loaded in this order. From any thread.
std::vector<Need> NeedsOf(const Resources& resources, const std::string& scene, const std::vector<std::string>& others);

// Loads those of a scene or a template from the next frame on, a little in each. What is answered keeps them.
Task<std::shared_ptr<const void>> LoadNeeds(std::string path, std::vector<std::string> others = {});

// Over when the frame has time for another step of a long set-up: at once, or a frame or two later. Without a window it
// is at once.
Task<> TimeForMore();

// What a loaded tree still needs before it is shown, which a folder above this one knows: see ui/ReadyToShow.cpp.
using Preparation = Task<> (*)(std::vector<Entity*> roots);
Preparation& BeforeShown();  // set before the game starts

// Whether assets are loaded over many frames before they are wanted. That is so with a window; without one it would
// only make a run depend on the machine.
bool& LoadsOverFrames();

}  // namespace engine

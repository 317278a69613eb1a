#pragma once
#include <string>

#include "engine/time/Task.h"

namespace game {

// Opens any screen by its name, also one that nothing else opens. Developers type "open.screen samples/tour-sea", play
// scripts "do open screen samples/tour-sea".
struct Open {
    static void Screen(const std::string& name);
    static void OlderPlay(const std::string& song);
    static void Popup(const std::string& name);
    static engine::Task<> View(std::string name);
    static void Register();
};

}  // namespace game

#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// Fonts are known by the names of their families. Letters that one lacks come from its fallback, and then from any
// font of the machine that has them.
class Fonts {
public:
    static std::vector<std::string> Installed();           // sorted
    static std::string FamilyIn(const std::string& file);  // empty when it holds none

    std::string Add(const std::string& file);  // makes it usable; answers like FamilyIn

    void SetFallback(const std::string& font, const std::string& fallback);
    std::string WithFallback(const std::string& font) const;  // "Manrope,Noto Sans Thai"
    std::uint32_t Life() const { return life_; }              // another one: texts may look different now
    std::uint32_t Added() const { return added_; }            // files

private:
    std::map<std::string, std::string> fallbacks_;
    std::uint32_t life_ = 0, added_ = 0;
};

Fonts& TheFonts();

}  // namespace engine

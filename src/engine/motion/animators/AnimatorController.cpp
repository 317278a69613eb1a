/*
 * Reads the conditions of ways from text, tests them against a number, and finds a state's index
 * by its name.
 */
#include "engine/motion/animators/AnimatorController.h"

#include "engine/base/text/Text.h"

namespace engine {

AnimatorCondition AnimatorCondition::FromText(std::string_view text) {
    static constexpr std::pair<std::string_view, Is> signs[] = {
        {"!=", Is::Unequal}, {"<=", Is::AtMost}, {">=", Is::AtLeast},
        {"=", Is::Equal},    {"<", Is::Less},    {">", Is::More},
    };
    // Signs of two characters stand first, since the first one found wins: "Speed <= 0.5" would
    // otherwise be cut at "=" and leave "Speed <" as its value.
    for (const auto& [sign, is] : signs) {
        const auto at = text.find(sign);
        if (at == text.npos) continue;
        return {Trim(text.substr(0, at)), is, Curve::FromText(text.substr(at + sign.size())).At(0)};
    }
    if (text.starts_with('!')) return {Trim(text.substr(1)), Is::Off};
    return {Trim(text)};
}

bool AnimatorCondition::Holds(double now) const {
    switch (is) {
        case Is::On: return now != 0;
        case Is::Off: return now == 0;
        case Is::Equal: return now == number;
        case Is::Unequal: return now != number;
        case Is::Less: return now < number;
        case Is::More: return now > number;
        case Is::AtMost: return now <= number;
        case Is::AtLeast: return now >= number;
    }
    return false;
}

int AnimatorController::Find(std::string_view state) const {
    for (;;) {
        for (std::size_t i = 0; i < states.size(); ++i) {
            if (states[i].name == state) return static_cast<int>(i);
        }
        // No state has the whole name, so its first part goes and the rest is tried:
        // "Base.Arm.Idle", then "Arm.Idle", then "Idle".
        const auto dot = state.find('.');
        if (dot == state.npos) return -1;
        state.remove_prefix(dot + 1);
    }
}

}  // namespace engine

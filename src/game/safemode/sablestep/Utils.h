#pragma once

namespace game::sablestep {

// The triggers and switches that this game's animators know.
struct Utils {
    static constexpr const char *AnimatorJump = "jump", *AnimatorMove = "move", *AnimatorHurt = "hurt",
                                *AnimatorSwing = "swing", *AnimatorDie = "die", *AnimatorWin = "win";
    static constexpr const char *AnimatorSelected = "selected", *AnimatorChangeSelQuit = "changeSelQuit",
                                *AnimatorChangeSelRetry = "changeSelRetry", *AnimatorRip = "rip",
                                *AnimatorNext = "next";
    static constexpr const char *AnimatorAppear = "appear", *AnimatorResume = "resume", *AnimatorShow = "show",
                                *AnimatorHide = "hide";
};

}  // namespace game::sablestep

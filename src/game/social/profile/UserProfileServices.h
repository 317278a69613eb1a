#pragma once
#include "engine/time/Task.h"

namespace game {

// The player's record on the profile server: an id that stays, a name, an avatar and a region.
struct UserProfileServices {
    static constexpr int FreeAvatarCount = 7;

    static void Initialize();         // once a run: gives a new player id, name and avatar, and registers them
    static std::string FirebaseId();  // the id by which leaderboards know the player; made when first asked for
    // What is empty stays as it is. Answers why it failed, or nothing; the profile itself is not changed.
    static engine::Task<std::optional<std::string>> UpdateUser(std::string name, std::string avatarId);
    // An address on the profile server, which also serves the leaderboards.
    static std::string ServerUrl(std::string_view path);
};

// Hides words in names. Its list is empty unless somebody fills it. Unused in the game.
struct BadWordFilterService {
    static std::vector<std::string>& badWords();
    static std::vector<std::string> GetBadWords(std::string_view input);  // the hidden words that `input` contains
    static bool IsContainsBadWords(std::string_view input) { return !GetBadWords(input).empty(); }
    static std::string CensorBadWords(std::string input, const std::vector<std::string>& words);
};

}  // namespace game

#pragma once
// What the screens of this folder share.
#include "engine/time/Task.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

struct PlayerDataModel;

PlayerDataModel& TheProfile();
bool IsSignedIn();  // with the social network; not while the login and its question are under way
constexpr const char* kSignInUnderWay = "sign_in_under_way";
bool HasTypedName(const PlayerDataModel& player);  // every new player is given "User#" and ten digits
// Everywhere the same: the one that was typed, or else the account's, or else the one that was given.
std::string ShownName(const PlayerDataModel& player);
std::string ShownName();
int ShownLevel();  // of the player, as the level badge has it
bool AreLevelsHidden();
std::string LevelText(int level);  // "Lv. 3", or nothing for players who are shown no levels

void Say(const engine::Ref<engine::Label>& label, std::string text);      // a missing label is skipped
void SayName(const engine::Ref<engine::Label>& label, std::string name);  // never read as markup
void Tell(const std::string& title, const std::string& text);             // a notice with one button
void TellOffline();

// Gives an image a picture that takes a while. Of several that are asked for, only the last one is shown.
class LatePicture {
public:
    void Show(engine::Ref<engine::Image> image, engine::Task<engine::Ref<engine::Sprite>> picture);
    void ShowAvatar(engine::Ref<engine::Image> image, const std::string& avatarId);
    void Hide(engine::Ref<engine::Image> image);                                  // until the next picture
    void ShowFlag(engine::Ref<engine::Image> image, const std::string& country);  // hidden when there is none
    // A social account's picture. The pause spares the download for a row that only scrolls by.
    void ShowAccount(engine::Ref<engine::Image> image, const std::string& accountId, double pause = 0);

private:
    std::shared_ptr<int> asked_ = std::make_shared<int>(0);
};

}  // namespace game

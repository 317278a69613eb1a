#pragma once
#include <map>
#include <string>
#include <utility>

// The cat game's fixed addresses, and what the names of its scenes mean.
namespace game::tabbyfray::GameConstHelper {

using Level = std::pair<int, int>;  // chapter and level, from 1

inline constexpr const char* BaseMonsterPicPath = "Images/Monster";
inline constexpr const char* MonsterArrowLeft = "Images/Monster/ArrowLeft";
inline constexpr const char* MonsterArrowRight = "Images/Monster/ArrowRight";
inline constexpr const char* BtnLanguageImg = "UI/Images/BtnLanguage";
inline constexpr const char* BtnLanguageImgSelect = "UI/Images/BtnLanguageSelect";
inline constexpr const char* HomeScene = "SafeMode_Tabbyfray_Home";

const std::map<int, std::string>& MonsterId2PicPathDic();  // of the monsters of chapter 2
const std::map<int, std::string>& chapterId2Pic();
const std::map<std::string, std::string>& GameLevel2MusicNameDic();  // of chapter 1, by scene
const std::string& BossMusic();                                      // of the scenes of level 1-6

std::string CurSceneName();
Level GetCurScene();  // (0, 0) for what is no level
std::string LevelEndPicPath();
std::string GetWinOrFailPicPath(bool isWin);  // empty in a language that has none

}  // namespace game::tabbyfray::GameConstHelper

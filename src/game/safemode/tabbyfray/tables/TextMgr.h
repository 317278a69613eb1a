#pragma once
#include "engine/base/text/Format.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

enum class E_GameLanguage : std::int32_t { Chinese, English };

// Texts by number, in the language of the moment: Chinese, or that of the whole game, with which each run starts.
class TextMgr : public BaseManager<TextMgr> {
public:
    E_GameLanguage CurLan() const { return _curLan; }
    void SetCurLan(E_GameLanguage language);  // raises E_Language_Switch when the language changes
    bool IsChinese() const { return _curLan == E_GameLanguage::Chinese; }

    std::string GetText(int key);  // empty, and once a line in the log, when there is none
    template <class... A>
        requires(sizeof...(A) > 0)
    std::string GetText(int key, const A&... values) {
        return engine::Format(GetText(key), values...);
    }

private:
    E_GameLanguage _curLan = E_GameLanguage::English;
    std::set<int> missing_;
};

}  // namespace game::tabbyfray

/*
 * Picks a mascot sprite and a phrase for the current play whenever the component is enabled. The
 * star number of the shared counter is the key to both: it finds the first info that lists it,
 * from which a random sprite is drawn, and it separately selects one of four groups of phrases. A
 * key without an info is logged and leaves sprite and text as they were, but the artist name is
 * still given its narrower rect.
 */
#include "engine/base/math/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/inventory/Counter.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {

template <class T>
T AnyOf(const std::vector<T>& choices) {
    // An empty list gives a default-constructed T without drawing a random number; for the phrases
    // that is the empty string GetMessageByKey tests for.
    return choices.empty() ? T()
                           : choices[static_cast<std::size_t>(TheRandom().Int(0, static_cast<int>(choices.size())))];
}

}  // namespace

// A mascot with a word on how the play went.
class MascotResultUI : public Component {
public:
    struct MascotResultInfo {
        std::vector<int> keyNumberArray;  // for which numbers of stars and crowns this mascot is shown
        std::vector<Ref<Sprite>> mascotSpriteArray;
        DESCRIBED(MascotResultInfo, keyNumberArray, mascotSpriteArray)
    };
    std::vector<MascotResultInfo> _mascotInfos;
    Ref<Image> _mascotSpriteRenderer;
    Ref<Label> _messageText;
    Ref<RectBox> _artistNameRect;  // becomes narrower beside the mascot
    ResultMascotConfig _resultMascotConfig;

    void ShowMascotUI() const {
        const int key = TheCounter().star;
        const MascotResultInfo* info = GetMascotInfoByKey(key);
        if (!info)
            return LogV2::LogError("MascotResultUI: No mascot info found for star number " + std::to_string(key));
        _mascotSpriteRenderer->SetSprite(AnyOf(info->mascotSpriteArray));
        _messageText->SetText(GetMessageByKey(key));
    }
    const MascotResultInfo* GetMascotInfoByKey(int key) const {
        const auto found = std::ranges::find_if(_mascotInfos, [key](const MascotResultInfo& info) {
            return std::ranges::count(info.keyNumberArray, key) > 0;
        });
        // The pointer leads into _mascotInfos, so it holds only until that vector changes. If two
        // infos list the same key, the earlier one wins.
        return found == _mascotInfos.end() ? nullptr : &*found;
    }
    std::string GetMessageByKey(int key) const {
        const ResultMascotConfig& texts = _resultMascotConfig;
        // Key 5 takes the phrases for one or two crowns, and 6 those for three. Whatever is not 2
        // to 6 ends in the last group, so a number out of range still gets a phrase.
        const std::string text = AnyOf(key == 6               ? texts.TextPerformance_3_crown
                                       : key == 4 || key == 5 ? texts.TextPerformance_1_2_crown
                                       : key == 2 || key == 3 ? texts.TextPerformance_2_3_star
                                                              : texts.TextPerformance_0_1_star);
        return text.empty() ? text : LocalizationData::Get(text, text);
    }
    DESCRIBED(MascotResultUI, _mascotInfos, _mascotSpriteRenderer, _messageText, _artistNameRect, _resultMascotConfig)

protected:
    void OnEnabled() override {
        constexpr float kRoom = 130;
        ShowMascotUI();
        if (!_artistNameRect) return;
        // The x is set, not shifted, so enabling again does not narrow the rect further.
        _artistNameRect->SetOffsets(_artistNameRect->OffsetMin(), {-kRoom, _artistNameRect->OffsetMax().y});
    }
};

}  // namespace game

/*
 * Greets the player with a timed chain of fades and offers the first song. WayToPlay supplies that
 * song both for the title and for the button, and the button opens it through way_.
 */
#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/SongTitle.h"
#include "game/tutorial/welcome/WayToPlay.h"

namespace game {

using namespace engine;

// A greeting with the first song's name, and a button that plays it.
class OnBoarding : public SSController {
public:
    Ref<Label> lbNameSong;
    Ref<CanvasGroup> helloAlpha, pcAlpha, wcAlpha, decorAlpha;  // in the order they come

    void OnEnableFS() override {
        WayToPlay::Welcome();
        // Without a first song the label keeps the text it has.
        if (const SongPtr song = WayToPlay::FirstSong()) lbNameSong->text = TitleOf(*song);
    }
    void OnKeyBack() override { SceneManager::QuitGame(); }
    void AbOp0() const {  // the greeting, step by step
        constexpr double kFade = 0.4;
        // All parts start unseen, or a later one would show before its turn.
        for (const auto& part : {helloAlpha, pcAlpha, wcAlpha, decorAlpha}) part->alpha = 0;
        Sequence line;
        // The first number is the start in seconds from the beginning: the first part is fully in
        // at 1.4 and gone at 2.9. At 7.5 the second and third cross over, and the last is in at
        // 9.9.
        line.Insert(1, FadeTo(*helloAlpha, 1, kFade)).Insert(2.5, FadeTo(*helloAlpha, 0, kFade));
        line.Insert(4.5, FadeTo(*pcAlpha, 1, kFade)).Insert(7.5, FadeTo(*pcAlpha, 0, kFade));
        line.Insert(7.5, FadeTo(*wcAlpha, 1, kFade)).Insert(9.5, FadeTo(*decorAlpha, 1, kFade)).SetTarget(*this);
    }
    void PlaySong() {
        const SongPtr song = WayToPlay::FirstSong();
        if (!song) return;
        way_.Press(*this, [this, song] {
            WayToPlay::Open(song);
            way_.Arrive();
        });
    }
    DESCRIBED(OnBoarding, lbNameSong, helloAlpha, pcAlpha, wcAlpha, decorAlpha, AbOp0, PlaySong)

private:
    WayToPlay way_{"onboarding", WayToPlay::Reports::Everybody};
};

}  // namespace game

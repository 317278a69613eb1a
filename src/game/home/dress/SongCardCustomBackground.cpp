#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/liveops/content/RemoteFiles.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

// Shows a song's own picture on its card in place of the overlay.
class SongCardCustomBackground : public engine::Component {
public:
    engine::Ref<SongCardUGUI> _songCard;  // none: the nearest above
    engine::Ref<engine::Image> _image;
    DESCRIBED(SongCardCustomBackground, _songCard, _image)

private:
    void OnCreated() override {
        if (!_songCard) _songCard = Owner().GetAbove<SongCardUGUI>();
        if (!_songCard || !_image) return;
        usual_ = _image->sprite;
        _songCard->OnSetupCellViewComplete += {*this, [this] {
                                                   loading_.End();
                                                   loading_ = StartStep(Load());
                                               }};
    }

    engine::Routine Load() {
        Show(nullptr);
        const SongPtr song = _songCard->ConfigSongModel();
        if (song && IsWebAddress(song->backgroundUrl)) Show(co_await ImageFactory::Load(song->backgroundUrl));
    }

    void Show(const engine::Ref<engine::Sprite>& own) const {
        _image->sprite = own ? own : usual_;
        _image->values.Set("_UseOverlay", own ? 0.f : 1.f);
        _image->values.Set("_UseCustomAlpha", own ? 0.f : 1.f);
    }

    engine::Ref<engine::Sprite> usual_;
    engine::Started loading_;
};

}  // namespace game

#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "game/home/widgets/CountDownDoubleExp.h"
#include "game/home/widgets/CountdownView.h"
#include "game/home/widgets/badges/NotificationControllerUGUI.h"
#include "game/home/widgets/layout/MyContent.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/card/SongCardUGUI.h"

namespace game {

using namespace engine;

// Starts what does not start by itself in the scene samples/gallery-menu.
class MenuGallery : public Component {
public:
    Ref<CountDownDoubleExp> offer;
    Ref<CountdownView> countdown;
    Ref<MyContent> stack;
    Event<> started;
    DESCRIBED(MenuGallery, offer, countdown, stack, started)

private:
    void OnFirstFrame() override {
        offer->ShowDaily(DateTime::Now().ticks);
        countdown->DoCountdown(5, 1);
        stack->RefreshUI();
        MessageBus::Announce(
            {MessageBusType::ChangeNumberNotification, SonglistNotificationNumber{SongListTabType::NORMAL, 7}});
        started();
    }
};

// A song's card with the tester's choice of its files, in the scene samples/gallery-song-files.
class SongFilesGallery : public Component {
public:
    Ref<SongCardUGUI> card;
    int song = 1;
    DESCRIBED(SongFilesGallery, card, song)

private:
    void OnFirstFrame() override { card->SetConfigSongModel(CatalogueSong(song)); }
};

}  // namespace game

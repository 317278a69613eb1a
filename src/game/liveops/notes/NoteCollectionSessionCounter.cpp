#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/liveops/notes/NoteCollectionService.h"

namespace game {

// The notes of this play, at the edge of the field. Only a song that plays has room for them.
class NoteCollectionSessionCounter : public engine::Component {
public:
    std::string _prefix;
    engine::Ref<engine::Label> _counterText;
    DESCRIBED(NoteCollectionSessionCounter, _prefix, _counterText)

private:
    void OnCreated() override {
        NoteCollectionService* service = NoteCollectionService::Find();
        if (!service) return;
        service->OnNoteCountChanged += {this, &NoteCollectionSessionCounter::Show};
        Show(service->GetGameplaySessionNoteCount());
    }
    void OnFrame() override {
        engine::Entity* frame = _counterText->Owner().Parent();
        if (frame == &Owner()) return;  // on a result it stays
        const auto* play = GamePlayCore::GetInstance(false);
        frame->SetActive(play && play->isPlaying);
    }
    void Show(int count) { _counterText->SetText(engine::Format("{0}{1:N0}", _prefix, count)); }
};

}  // namespace game

#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/liveops/notes/NoteCollectionService.h"

namespace game {

// The notes of this play, at the edge of the field.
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
    void Show(int count) { _counterText->SetText(engine::Format("{0}{1}", _prefix, count)); }
};

}  // namespace game

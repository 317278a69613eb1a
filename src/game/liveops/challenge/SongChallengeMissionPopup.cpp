#include "engine/scene/World.h"
#include "game/kit/container/Container.h"
#include "game/kit/container/Injected.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/liveops/challenge/SongChallengeMissionItem.h"
#include "game/ui/views/SVView.h"

namespace game {

// Lists the missions; it closes when one of them leads away.
class SongChallengeMissionPopup : public SVView, public Injected<SongChallengeMissionPopup> {
public:
    engine::Ref<engine::Entity> itemTemplate, content;

    void Construct(Container* scope) { challenge_ = SongChallengeController::In(scope); }
    bool InstantNewWhenGet() const override { return true; }
    void OnKeyBack() override { OnClose(); }
    void Init() override {
        int slot = 0;
        for (const SongChallengeMissionData& mission : SongChallengeController::GetMissions())
            engine::Copy(*itemTemplate, content.Get())
                .Get<SongChallengeMissionItem>()
                ->Init(mission, slot++, challenge_);
        messages_.Add(MessageBusType::OnMergeSceneNavigate, {*this, [this](const Message&) {
                                                                 if (Owner().OwnActive() && !isClosing) OnClose();
                                                             }});
    }
    DESCRIBED(SongChallengeMissionPopup, itemTemplate, content)

private:
    SongChallengeController* challenge_ = nullptr;
    MessageSubscriptions messages_;
};

}  // namespace game

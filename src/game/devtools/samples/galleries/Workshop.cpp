#include "engine/scene/Component.h"
#include "engine/ui/widgets/TextField.h"
#include "game/devtools/samples/sdk/SlackWebhook.h"

namespace game::samples {

// The key of the workshop's page that writes to the testers' chat.
class Workshop : public engine::Component {
public:
    engine::Ref<engine::TextField> words;
    void Post() const {
        constexpr engine::Color kGold{1, 0.82f, 0.4f, 1};
        SlackWebhook::IPost(words->Text(), "Noctavia", "Sent from the workshop", kGold);
    }
    DESCRIBED(Workshop, words, Post)
};

}  // namespace game::samples

#include "game/session/start/MascotStartingUI.h"

#include "engine/scene/Entity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

void MascotStartingUI::SetMascotUI(const std::string& mascotKey, const std::string& message) {
    if (const auto found = mascotInfos.find(mascotKey); found != mascotInfos.end()) {
        const MascotStartingInfo& info = found->second;
        mascotImage->SetSprite(info.mascotSprite);
        if (info.messageBubbleSprite) messageBubble->SetSprite(info.messageBubbleSprite);
        messageText->SetColor(info.messageTextColor);
    }
    messageText->SetText(message);
    messageBubble->Owner().SetActive(!message.empty());  // nobody knows how hard an imported song is
}

}  // namespace game

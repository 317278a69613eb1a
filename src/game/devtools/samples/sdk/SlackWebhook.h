#pragma once
#include "engine/base/math/Math.h"
#include "engine/time/Task.h"

namespace game::samples {

// What a chat's incoming webhook takes.
struct SlackAttachment {
    std::string title, text, color;
    static std::string GetHex(engine::Color color);  // #RRGGBB
    DESCRIBED(SlackAttachment, title, text, color)
};
struct SlackMessage {
    std::string text;
    std::vector<SlackAttachment> attachments;
    DESCRIBED(SlackMessage, text, attachments)
};

// Posts to the chat of the setting chat.webhook, whose address is a credential. A failure is a warning in the log.
struct SlackWebhook {
    static engine::Task<> IPost(SlackMessage msg);
    static engine::Task<> IPost(std::string text, std::string attachmentTitle, std::string attachmentText,
                                engine::Color attachmentColor);
};

}  // namespace game::samples

#include "game/devtools/samples/sdk/SlackWebhook.h"

#include <fmt/format.h>

#include "engine/base/json/Json.h"
#include "engine/files/Settings.h"
#include "engine/web/WebRequest.h"

namespace game::samples {

std::string SlackAttachment::GetHex(engine::Color color) {
    const auto part = [](float value) { return static_cast<int>(value * 255); };
    return fmt::format("#{:02X}{:02X}{:02X}", part(color.r), part(color.g), part(color.b));
}

engine::Task<> SlackWebhook::IPost(SlackMessage msg) {
    co_await engine::NextFrame();
    const engine::WebRequestRef post =
        engine::WebRequest::PostJson(engine::TheSettings().Text("chat.webhook"), engine::WriteJson(msg));
    co_await post->Send();
    if (!post->Succeeded()) engine::LogWarning(post->Error());
}
engine::Task<> SlackWebhook::IPost(std::string text, std::string attachmentTitle, std::string attachmentText,
                                   engine::Color attachmentColor) {
    return IPost({std::move(text),
                  {{std::move(attachmentTitle), std::move(attachmentText), SlackAttachment::GetHex(attachmentColor)}}});
}

}  // namespace game::samples

#include "game/safemode/vellotap/services/web/DownloadHelper.h"

#include "engine/base/Log.h"
#include "game/safemode/vellotap/data/FileHelper.h"

namespace game::vellotap {
namespace {

constexpr float kShort = 5, kLong = 10;  // seconds

engine::Task<engine::WebRequestRef> Fetch(std::string url, float seconds) {
    const engine::WebRequestRef request = engine::WebRequest::Get(std::move(url));
    request->SetTimeout(seconds);
    co_await request->Send();
    co_return request;
}

bool Save(const engine::WebRequest& request, const std::string& path) {
    return request.Succeeded() && !request.Bytes().empty() && FileHelper::SaveFileBinary(request.Bytes(), path);
}

}  // namespace

engine::Task<> DownloadHelper::IEDownLoadAudioClip(std::string url, GotClip complete, std::string nameSong) {
    const engine::WebRequestRef request = co_await Fetch(std::move(url), kLong);
    if (request->Succeeded() && !nameSong.empty()) engine::Log("Loading Mp3 File Name:" + nameSong);
    engine::Clip* clip = request->Succeeded() ? request->AsClip() : nullptr;
    complete(clip != nullptr, clip);
}

engine::Task<> DownloadHelper::IEDownLoadTexture(std::string url, GotTexture complete) {
    const engine::WebRequestRef request = co_await Fetch(std::move(url), kShort);
    engine::Texture* texture = request->Succeeded() ? request->AsTexture() : nullptr;
    complete(texture != nullptr, texture);
}

engine::Task<> DownloadHelper::IEDownLoadText(std::string url, GotText completed) {
    const engine::WebRequestRef request = co_await Fetch(std::move(url), kShort);
    const std::string text = request->Succeeded() ? request->Text() : "";
    completed(!text.empty(), text);
}

engine::Task<> DownloadHelper::IEDownloadAndSave(std::string url, std::string savedPath, Saved completed) {
    const engine::WebRequestRef request = co_await Fetch(std::move(url), kLong);
    completed(Save(*request, savedPath));
}

engine::Task<> DownloadHelper::IEDownloadBinaryAndSave(std::string url, std::string savedPath, GotText completed) {
    const engine::WebRequestRef request = co_await Fetch(std::move(url), kLong);
    const bool isSaved = Save(*request, savedPath);
    completed(isSaved, request->Succeeded() ? request->Text() : "");
}

engine::Task<> DownloadHelper::IEDownloadMediaAndSave(std::string url, std::string savedPath, GotClip completed) {
    const engine::WebRequestRef request = co_await Fetch(std::move(url), kLong);
    const bool isSaved = Save(*request, savedPath);
    completed(isSaved, request->Succeeded() && !request->Bytes().empty() ? request->AsClip() : nullptr);
}

}  // namespace game::vellotap

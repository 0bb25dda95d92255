#pragma once
#include "core/game.hpp"
#include "core/mg_random.hpp"
#include "engine/io/web.hpp"
#include <map>

namespace engine {
struct Color;
struct Image;
class Texture;
} // namespace engine

/// The library's toolbox: some helpers each for texts, ciphers, files, time, pictures and objects.
struct TQUtility {
    /// Address of the files that ship beside the client.
    static std::string StreamingAssetsURL();
    static constexpr const char* LocalURLScheme = "file://";
    /// System and device as one text that fits into an address.
    static std::string DeviceModelName();

    /// A generator of its own, for any thread.
    static SubtractiveRandom GetThreadSafeRandom();

    /// The members of a JSON object that are texts, in its order. Throws `std::invalid_argument` for anything else.
    static std::vector<std::pair<std::string, std::string>> ParseJSONtoDictionary(const std::string& json);
    static bool IsNullOrEmpty(const std::string& text) { return text.empty(); }
    static bool safeEquals(float a, float b, float threshold) { return std::abs(a - b) <= threshold; }
    /// Runs the action on the value, unless that is none, and gives the value back.
    template <class T, class F> static T chain(T value, F action) {
        if constexpr (std::is_arithmetic_v<T> || !std::is_constructible_v<bool, T>)
            action(value);
        else if (value)
            action(value);
        return value;
    }

    // The ciphers and digests of `TQEncrypt`.
    static std::string EncryptRJ256(std::string_view text);
    static std::string DecryptRJ256(std::string_view base64);
    static std::string sha256(std::string_view text);
    /// A salted MD5.
    static std::string MF5(std::string_view text);

    // Files. A fetched file replaces what stands at `path` only when it is there as a whole.

    /// Fetches an address into a file and tells the reply. `before` runs just before the file changes. A file that
    /// can't be written also brings up the maintenance screen.
    static Observable<engine::WebReply> copyByteDataAsObservable(std::string url, std::string path,
                                                                 std::function<void()> before = {},
                                                                 std::function<void(double)> progress = {});
    static Observable<engine::WebReply> copyByteDataFromStreamingAssets(const std::string& fileName, std::string path,
                                                                        std::function<void(double)> progress = {});
    static Subscription copyByteData(engine::Owner* owner, std::string url, std::string path,
                                     std::function<void(const engine::WebReply&)> callback,
                                     std::function<void()> before = {});
    /// The folder that holds this path, with "/" for every "\".
    static std::string getParentPath(std::string path);
    /// Empties the cache, but for the downloaded packages.
    static void clearTempData();

    // Time. All of it ends with its owner.

    static void callLateNextFlame(engine::Owner* owner, std::function<void()> action);
    static void callLateAfterSecond(engine::Owner* owner, float seconds, std::function<void()> action);
    /// Runs the action once the condition holds: within this call when it holds already.
    static Subscription waitConditionsComplete(engine::Owner* owner, std::function<bool()> condition,
                                               std::function<void()> action);
    static Observable<engine::Unit> waitConditionsCompleteObservable(std::function<bool()> condition);
    /// The seconds of each frame, from the next one on: of the game, or of the player's clock.
    static Observable<float> deltaTimeUpdate();
    static Observable<float> unscaledDeltaTimeUpdate();

    // Pictures.

    using Textures = std::vector<std::shared_ptr<engine::Texture>>;
    /// A texture as large as the largest of these, in which `combine` has joined each pixel with what lay there before
    /// it, clear at first. They share their lower left. Throws `std::invalid_argument` when there are none.
    static std::shared_ptr<engine::Texture> combineTextureFromPixelOverride(
        const std::function<engine::Color(engine::Color below, engine::Color)>& combine, const Textures& textures);
    /// The same with each drawn over those before it, in the middle, as large as it can be there.
    static std::shared_ptr<engine::Texture> combineTextureFromRenderTexture(const Textures& textures);

    /// What the screen shows at the end of this frame. Its lower left pixel is white, whatever is there.
    static Observable<std::shared_ptr<engine::Texture>> CaptureScreenshot();
    /// Reads the screen: the application, which draws it, says how.
    inline static std::function<engine::Image()> readScreen;

    // Objects.

    /// The first object of that name below the root, or none.
    static Object* findChildObjectRelative(const Object& root, std::string_view name) { return root.find(name); }
    /// Runs the action on all below, each before its own children.
    static void childRecursiveProcess(const Object& parent, const std::function<void(Object&)>& action);
    template <class T> static T* GetOrAddComponent(Object* object) {
        T* found = object->get<T>();
        return found ? found : object->add<T>();
    }
    template <class T> static T* GetOrAddComponent(Component* component) {
        return GetOrAddComponent<T>(component->object());
    }
};

#pragma once
#include "core/game.hpp"
#include "engine/play/movie_player.hpp"
#include "resources/loading/resource.hpp"

/// The base of every movie that the game shows. It loads the movie of the resource id "RES_ID_" + `MovieName()`, and
/// plays it once the subclass has set `_isInitEnd` and all pictures that it asked for have come.
///
///     class MovieObject_Turn : public TQMovieObjectBase {
///         std::string MovieName() const override { return "MOVIE_TURN"; }
///         void onCreate() override { _isInitEnd = true; }
///     };
///
/// A movie that can't be loaded starts and ends all the same: see `engine::MoviePlayer`.
class TQMovieObjectBase : public engine::MoviePlayer {
public:
    static constexpr const char* ROOT_INSTANCE_NAME = "_root";
    static constexpr float PARTICLE_POS_X = 320, PARTICLE_POS_Y = -568; ///< the middle of the page
    using Movie = engine::MovieClip*;

    /// A sound that begins or ends on a frame.
    struct MovieSoundData {
        enum class STATE { PLAY, STOP };
        int _playFrame;
        std::string _soundResId;
        STATE _state = STATE::PLAY;
    };

    static void describe(Describe<TQMovieObjectBase>);

    /// The movie's resource id without "RES_ID_".
    virtual std::string MovieName() const = 0;

    /// Has it been loaded and started?
    bool IsInitialEnd() const { return isStartedMovie; }
    bool IsTextureReplaceComplete() const { return _textureReplaceRequestCount == 0; }

    /// Once, before anything is loaded: the moment to ask for other pictures.
    Observable<engine::Unit> OnInitMovieAsObservable() const { return _onInitMovie; }
    /// Once, when it begins to play.
    Observable<engine::Unit> OnPlayMovieAsObservable() const { return _onPlayMovie; }
    /// Each time that the movie raises "End".
    Observable<engine::Unit> OnEndEventAsObservable() const { return _onEndEvent; }
    /// Touches anywhere but on a system dialog, at most one in 5 frames.
    Observable<engine::Unit> OnTouchStartAsObservable() const { return _onTouchStart.sample(5); }
    Observable<engine::Unit> OnTouchEndAsObservable() const { return _onTouchEnd.sample(5); }
    /// In this very frame.
    bool isTouchStart() const;
    bool isTouchEnd() const;

    // What the movie's root tells of itself.
    Observable<Movie> OnMovieEventLoadAsObservable() { return life(ROOT_INSTANCE_NAME).loaded; }
    Observable<Movie> OnMovieEventPostLoadAsObservable() { return life(ROOT_INSTANCE_NAME).postLoaded; }
    Observable<Movie> OnMovieEventUnloadAsObservable() { return life(ROOT_INSTANCE_NAME).unloaded; }
    Observable<Movie> OnMovieEventEnterFrameAsObservable() { return life(ROOT_INSTANCE_NAME).entered; }
    Observable<Movie> OnMovieEventUpdateAsObservable() { return life(ROOT_INSTANCE_NAME).updated; }
    Observable<Movie> OnMovieEventRenderAsObservable() { return life(ROOT_INSTANCE_NAME).rendered; }

    /// Plays a sound each time that the root comes to this frame, counted from 0.
    void AddFrameSound(int flame, const std::string& resID) { _playFrameSoundList.push_back({flame, resID}); }
    /// Puts a copy of the template under `parent`.
    void setParticle(const Object& copied, Vec3 position, Object& parent);

    /// Shows another picture in place of the movie's own of that name. Before the start it is there from the first
    /// frame on. What can't be loaded or isn't a picture leaves a line in the log, and the movie as it is.
    void switchTexture(const std::string& targetTextureName, const std::string& resourceID);
    /// The same with a picture that is loaded already. None changes nothing.
    void switchTexture(const std::string& targetTextureName, Resource imageObj);
    /// The same with what another's load of that id has given: none is a failure.
    void switchTextureWithObj(const std::string& targetTextureName, const std::string& resId, Resource newObj);

    void onStart() override;

protected:
    void updateEnterFrame(int currentFrame);
    std::shared_ptr<engine::Texture> loadTexture(const std::string& name) override;

    /// The subclass sets it when it has subscribed to what it needs.
    bool _isInitEnd = false;
    std::vector<MovieSoundData> _playFrameSoundList;
    std::vector<Handle<Object>> _particleList; ///< shown from the event NAME_START to NAME_END
    std::vector<std::string> _soundList;       ///< played from the event NAME to NAME_END, if there is one
    Subject<> _onEndEvent;

private:
    Routine start();
    void listen();
    void replaceNow(const std::string& targetTextureName, const Resource& by);

    int _textureReplaceRequestCount = 0; ///< asked for and not there yet
    bool isStartedMovie = false;
    std::vector<std::pair<std::string, Resource>> _replaced; ///< before the start
    Subject<> _onInitMovie, _onPlayMovie, _onTouchStart, _onTouchEnd;
};

#pragma once
#include "pages/tq_ui_page_base.hpp"
#include "resources/movies/tq_movie_object_base.hpp"

/// A page that shows one movie, and closes when that raises its end event. It comes up when the movie plays already.
class TQUIPageCommon_MovieViewer : public TQUIPageBase {
public:
    class Sender : public SenderBase {
    public:
        /// Told before the movie starts: what is changed on it now is there from its first frame on.
        std::function<void(TQUIPageCommon_MovieViewer&)> _onMovieViewerInitEnd;
    };

    static void describe(Describe<TQUIPageCommon_MovieViewer>);

    ReactiveProperty<bool> _isReverse; ///< mirrors the page, left to right

    /// The movie as a T. Throws when there is none of that class.
    template <class T> T* GetLFWObject() const {
        if (T* movie = dynamic_cast<T*>(movieObject.get())) return movie;
        throw std::runtime_error(name() + ": アニメーションオブジェクトの取得に失敗しました");
    }
    virtual void Close() { TQUIContentBase::Close(); }

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override {}

    Handle<TQMovieObjectBase> movieObject;
    bool autoClose = true;
};

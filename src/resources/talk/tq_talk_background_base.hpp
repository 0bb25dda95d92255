#pragma once
#include "core/widgets.hpp"
#include "resources/talk/tq_talk_system_object_base.hpp"

/// The background of a talk. The page asks for a texture; a subclass says when that is displayed.
class TQTalkBackgroundBase : public TQTalkSystemObjectBase {
public:
    static void describe(Describe<TQTalkBackgroundBase>);

    ReactiveProperty<std::shared_ptr<engine::Texture>> Texture, DisplayBackgroundTexture;

protected:
    void DelivedSetupOnStart() override;

    Handle<UITexture> _backgoundTexture;
    Handle<UITexture> _fadeTexture; ///< covers the change
};

/*
 * Registers a hint under its Key; Done stores the key as a setting and hides the hint, which
 * onCreated then keeps hidden.
 */
#include "ui/tutorial/vc_tutorial.h"

#include "core/client_config.h"

DEFINE_COMPONENT(VCTutorial)

Map<Text, Ref<VCTutorial>> VCTutorial::keys{};

void VCTutorial::onCreated() {
    keys.set(Key, this);
    if (ClientConfig::Get<bool>(Key)) object().active(false);
}

void VCTutorial::Done(const Text& key) {
    const Ref<VCTutorial> hint = keys.get(key);
    if (!hint || !hint->object().active()) return;
    ClientConfig::Set(key, true);
    hint->object().active(false);
}

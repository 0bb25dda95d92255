Battle
  Back
    + UIPanel depth=0
    back-battle-stone pos=0,0,0
      + UITexture texture=back-battle-stone size=640,1136
  Camera pos=0,745.08,561.17 rot=-39.475,0,0
    + UICamera fieldOfView=37.409
  Field
    + UIStage depth=5 camera=@Camera
    panel pos=-100,0,-591.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=0,0,-591.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=100,0,-591.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=-100,0,-491.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=0,0,-491.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=100,0,-491.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=-100,0,-391.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=0,0,-391.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=100,0,-391.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-foe size=120,120 depth=-3
    panel pos=-100,0,-251.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=0,0,-251.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=100,0,-251.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=-100,0,-151.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=0,0,-151.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=100,0,-151.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=-100,0,-51.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=0,0,-51.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    panel pos=100,0,-51.0 rot=-90,0,0
      + UISprite atlas=pages sprite=t-floor-own size=120,120 depth=-3
    circle pos=0,0,-152 rot=-90,0,0
      + UISprite atlas=pages sprite=t-circle size=320,320 depth=-2
    item pos=0.0,0,-134.7 rot=-39.47,0,0
      pic pos=0,21.2,0
        + UISprite atlas=pages sprite=item-charge size=49.4,49.4 depth=-1
    item pos=-87.7,0,-362.3 rot=-39.47,0,0
      pic pos=0,21.3,0
        + UISprite atlas=pages sprite=item-attack-up size=49.5,49.5 depth=-1
    card0 pos=99.68,0,-572.38 rot=-39.475,0,0 scale=0.4622,0.4622,0.4622
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      moth-icon pos=0.0,74.8,0.0
        + UISprite atlas=pages sprite=moth-icon size=160.0,160.0
      frame-3 pos=0.0,74.8,0.4
        + UISprite atlas=pages sprite=frame-3 size=160.0,160.0
      ico-paper pos=-59.1,133.9,0.8
        + UISprite atlas=pages sprite=ico-paper size=52.2,52.2
      number pos=-52.2,23.5,1.2
        + UILabel text="3" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      number pos=50.4,25.2,1.6
        + UILabel text="5" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-11.3,6.1,2.0
        + UISprite atlas=pages sprite=pip-on size=22.6,22.6
      pip-off pos=11.3,6.1,2.4
        + UISprite atlas=pages sprite=pip-off size=22.6,22.6
      ail-sleep pos=59.1,133.9,2.8
        + UISprite atlas=pages sprite=ail-sleep size=55.7,55.7
    card1 pos=0.00,0,-572.38 rot=-39.475,0,0 scale=0.4622,0.4622,0.4622
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      tsubame-icon pos=0.0,74.8,0.0
        + UISprite atlas=pages sprite=tsubame-icon size=160.0,160.0
      frame-hero pos=0.0,74.8,0.4
        + UISprite atlas=pages sprite=frame-hero size=160.0,160.0
      ico-scissors pos=-59.1,133.9,0.8
        + UISprite atlas=pages sprite=ico-scissors size=52.2,52.2
      number pos=-52.2,23.5,1.2
        + UILabel text="5" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      number pos=50.4,25.2,1.6
        + UILabel text="12" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-21.7,6.1,2.0
        + UISprite atlas=pages sprite=pip-on size=22.6,22.6
      pip-off pos=0.9,6.1,2.4
        + UISprite atlas=pages sprite=pip-off size=22.6,22.6
      pip-off pos=21.7,6.1,2.8
        + UISprite atlas=pages sprite=pip-off size=22.6,22.6
    card2 pos=-99.35,0,-473.54 rot=-39.475,0,0 scale=0.4598,0.4598,0.4598
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      dragon-icon pos=-0.8,75.1,0.0
        + UISprite atlas=pages sprite=dragon-icon size=160.0,160.0
      frame-5 pos=-0.8,75.1,0.4
        + UISprite atlas=pages sprite=frame-5 size=160.0,160.0
      ico-paper pos=-61.0,135.3,0.8
        + UISprite atlas=pages sprite=ico-paper size=52.8,52.8
      number pos=-52.8,23.5,1.2
        + UILabel text="6" face=title fontSize=44.5 outlineWidth=9.1 color=#fffaf0
      number pos=51.1,25.2,1.6
        + UILabel text="8" face=title fontSize=44.5 outlineWidth=9.1 color=#fffaf0
      pip-on pos=-22.3,5.8,2.0
        + UISprite atlas=pages sprite=pip-on size=21.4,21.4
      pip-on pos=-0.8,5.8,2.4
        + UISprite atlas=pages sprite=pip-on size=21.4,21.4
      pip-off pos=20.6,5.8,2.8
        + UISprite atlas=pages sprite=pip-off size=21.4,21.4
    card3 pos=99.75,0,-373.76 rot=-39.475,0,0 scale=0.4587,0.4587,0.4587
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      crab-icon pos=-0.8,76.9,0.0
        + UISprite atlas=pages sprite=crab-icon size=160.0,160.0
      frame-3 pos=-0.8,76.9,0.4
        + UISprite atlas=pages sprite=frame-3 size=160.0,160.0
      ico-scissors pos=-60.6,136.7,0.8
        + UISprite atlas=pages sprite=ico-scissors size=52.8,52.8
      number pos=-52.8,24.3,1.2
        + UILabel text="4" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      number pos=51.3,25.8,1.6
        + UILabel text="7" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-10.9,7.8,2.0
        + UISprite atlas=pages sprite=pip-on size=21.7,21.7
      pip-on pos=10.9,7.8,2.4
        + UISprite atlas=pages sprite=pip-on size=21.7,21.7
      ail-burn pos=60.6,136.7,2.8
        + UISprite atlas=pages sprite=ail-burn size=52.8,52.8
    card4 pos=0.00,0,-373.76 rot=-39.475,0,0 scale=0.4587,0.4587,0.4587
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      lantern-icon pos=-0.8,76.9,0.0
        + UISprite atlas=pages sprite=lantern-icon size=160.0,160.0
      frame-1 pos=-0.8,76.9,0.4
        + UISprite atlas=pages sprite=frame-1 size=160.0,160.0
      ico-paper pos=-60.6,136.7,0.8
        + UISprite atlas=pages sprite=ico-paper size=52.8,52.8
      number pos=-52.8,24.3,1.2
        + UILabel text="2" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      number pos=51.3,25.8,1.6
        + UILabel text="4" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      pip-off pos=0.0,7.8,2.0
        + UISprite atlas=pages sprite=pip-off size=21.7,21.7
    card5 pos=0.00,0,-235.32 rot=-39.475,0,0 scale=0.4623,0.4623,0.4623
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      ram-icon pos=0.0,75.8,0.0
        + UISprite atlas=pages sprite=ram-icon size=160.0,160.0
      frame-3 pos=0.0,75.8,0.4
        + UISprite atlas=pages sprite=frame-3 size=160.0,160.0
      ico-stone pos=-59.6,135.4,0.8
        + UISprite atlas=pages sprite=ico-stone size=51.9,51.9
      number pos=-51.9,23.6,1.2
        + UILabel text="5" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      number pos=50.5,26.4,1.6
        + UILabel text="6" face=title fontSize=43.5 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-11.2,7.0,2.0
        + UISprite atlas=pages sprite=pip-on size=22.5,22.5
      pip-off pos=11.2,7.0,2.4
        + UISprite atlas=pages sprite=pip-off size=22.5,22.5
      ico-awake pos=67.4,137.5,2.8
        + UISprite atlas=pages sprite=ico-awake size=50.5,50.5
    card6 pos=99.50,0,-135.78 rot=-39.475,0,0 scale=0.4598,0.4598,0.4598
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      golem-icon pos=0.0,76.1,0.0
        + UISprite atlas=pages sprite=golem-icon size=160.0,160.0
      frame-5 pos=0.0,76.1,0.4
        + UISprite atlas=pages sprite=frame-5 size=160.0,160.0
      ico-stone pos=-59.0,136.4,0.8
        + UISprite atlas=pages sprite=ico-stone size=52.5,52.5
      number pos=-51.1,24.8,1.2
        + UILabel text="4" face=title fontSize=44.6 outlineWidth=9.0 color=#fffaf0
      number pos=51.1,27.4,1.6
        + UILabel text="11" face=title fontSize=44.6 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-21.6,7.2,2.0
        + UISprite atlas=pages sprite=pip-on size=22.3,22.3
      pip-on pos=0.7,7.2,2.4
        + UISprite atlas=pages sprite=pip-on size=22.3,22.3
      pip-on pos=23.0,7.2,2.8
        + UISprite atlas=pages sprite=pip-on size=22.3,22.3
    card7 pos=-99.50,0,-135.78 rot=-39.475,0,0 scale=0.4598,0.4598,0.4598
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      swallow-icon pos=0.0,76.1,0.0
        + UISprite atlas=pages sprite=swallow-icon size=160.0,160.0
      frame-3 pos=0.0,76.1,0.4
        + UISprite atlas=pages sprite=frame-3 size=160.0,160.0
      ico-scissors pos=-60.3,136.4,0.8
        + UISprite atlas=pages sprite=ico-scissors size=52.5,52.5
      number pos=-52.5,24.8,1.2
        + UILabel text="3" face=title fontSize=44.6 outlineWidth=9.0 color=#fffaf0
      number pos=51.1,27.4,1.6
        + UILabel text="4" face=title fontSize=44.6 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-0.7,7.2,2.0
        + UISprite atlas=pages sprite=pip-on size=22.3,22.3
      ico-shield pos=68.2,136.4,2.4
        + UISprite atlas=pages sprite=ico-shield size=49.8,49.8
    card8 pos=0.00,0,-36.63 rot=-39.475,0,0 scale=0.4599,0.4599,0.4599
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      kagura-icon pos=0.0,76.4,0.0
        + UISprite atlas=pages sprite=kagura-icon size=160.0,160.0
      frame-hero pos=0.0,76.4,0.4
        + UISprite atlas=pages sprite=frame-hero size=160.0,160.0
      ico-stone pos=-60.0,136.4,0.8
        + UISprite atlas=pages sprite=ico-stone size=52.1,52.1
      number pos=-52.1,25.1,1.2
        + UILabel text="4" face=title fontSize=43.6 outlineWidth=9.0 color=#fffaf0
      number pos=50.9,26.3,1.6
        + UILabel text="12" face=title fontSize=43.6 outlineWidth=9.0 color=#fffaf0
      pip-on pos=-21.8,7.3,2.0
        + UISprite atlas=pages sprite=pip-on size=21.8,21.8
      pip-on pos=0.0,7.3,2.4
        + UISprite atlas=pages sprite=pip-on size=21.8,21.8
      pip-off pos=21.8,7.3,2.8
        + UISprite atlas=pages sprite=pip-off size=21.8,21.8
    card9 pos=-99.77,0,-36.63 rot=-39.475,0,0 scale=0.4599,0.4599,0.4599
      shadow pos=0,-1,0
        + UISprite atlas=pages sprite=t-oval size=167,32 color=#1c153373 depth=-1
      turtle-icon pos=0.0,76.4,0.0
        + UISprite atlas=pages sprite=turtle-icon size=160.0,160.0
      frame-1 pos=0.0,76.4,0.4
        + UISprite atlas=pages sprite=frame-1 size=160.0,160.0
      ico-stone pos=-60.0,136.4,0.8
        + UISprite atlas=pages sprite=ico-stone size=52.1,52.1
      number pos=-52.1,25.1,1.2
        + UILabel text="1" face=title fontSize=43.6 outlineWidth=9.0 color=#fffaf0
      number pos=50.9,26.3,1.6
        + UILabel text="9" face=title fontSize=43.6 outlineWidth=9.0 color=#fffaf0
      pip-off pos=-10.9,7.3,2.0
        + UISprite atlas=pages sprite=pip-off size=21.8,21.8
      pip-off pos=10.9,7.3,2.4
        + UISprite atlas=pages sprite=pip-off size=21.8,21.8
  Bars
    + UIPanel depth=30
    s pos=0,530,0
      + UISprite atlas=pages sprite=white size=680,116 color=#1c153399
    s pos=0,472,0
      + UISprite atlas=pages sprite=white size=640,2 color=#f2b544cc
    chip pos=-272,522,0
      + UISprite atlas=pages sprite=t-chip-violet size=100,100
    tsubame-face pos=-272,522,0
      + UISprite atlas=pages sprite=tsubame-face size=64,64
    label pos=-222,539.12,0
      + UILabel text="夜渡りツバメ" fontSize=24 align=left color=#fffaf0 outlineWidth=5
    gauge pos=-59,499.5,0
      + UISprite atlas=pages sprite=gauge size=330,45
    label pos=94,497.6,0
      + UILabel text="62" fontSize=20 align=right color=#fffaf0 outlineWidth=5 face=title
    btBlue pos=181,522,0
      + UITouchArea size=82,76
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=82,76
      ico-cards pos=0,12,0
        + UISprite atlas=pages sprite=ico-cards size=40,40
      label pos=0,-22.3,0
        + UILabel text="ログ" fontSize=15 color=#fffaf0 outlineWidth=4
    btBlue pos=269,522,0
      + UITouchArea size=82,76
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=82,76
      ico-menu pos=0,13,0
        + UISprite atlas=pages sprite=ico-menu size=38,38
      label pos=0,-22.3,0
        + UILabel text="メニュー" fontSize=15 color=#fffaf0 outlineWidth=4
    s pos=0,455,0
      + UISprite atlas=pages sprite=white size=640,2 color=#f2b544
    chip pos=-223,428,0
      + UISprite atlas=pages sprite=t-chip-orange size=100,102
    swallow-face pos=-223,429,0
      + UISprite atlas=pages sprite=swallow-face size=64,64
    chip pos=-161,426,0
      + UISprite atlas=pages sprite=t-chip-orange size=92,94
    ram-face pos=-161,427,0
      + UISprite atlas=pages sprite=ram-face size=56,56
    chip pos=-95,426,0
      + UISprite atlas=pages sprite=t-chip-violet size=92,94
    dragon-face pos=-95,427,0
      + UISprite atlas=pages sprite=dragon-face size=56,56
    chip pos=-29,426,0
      + UISprite atlas=pages sprite=t-chip-violet size=92,94
    tsubame-face pos=-29,427,0
      + UISprite atlas=pages sprite=tsubame-face size=56,56
    chip pos=37,426,0
      + UISprite atlas=pages sprite=t-chip-violet size=92,94
    crab-face pos=37,427,0
      + UISprite atlas=pages sprite=crab-face size=56,56
    chip pos=103,426,0
      + UISprite atlas=pages sprite=t-chip-orange size=92,94
    kagura-face pos=103,427,0
      + UISprite atlas=pages sprite=kagura-face size=56,56
    chip pos=169,426,0
      + UISprite atlas=pages sprite=t-chip-violet size=92,94
    moth-face pos=169,427,0
      + UISprite atlas=pages sprite=moth-face size=56,56
    chip pos=235,426,0
      + UISprite atlas=pages sprite=t-chip-orange size=92,94
    golem-face pos=235,427,0
      + UISprite atlas=pages sprite=golem-face size=56,56
    s pos=-250,246,0
      + UISprite atlas=pages sprite=t-plate8 size=124,44 color=#1c1533b2
    s pos=-250,246,0
      + UISprite atlas=pages sprite=t-line6 size=116,36 color=#f2b544cc
    label pos=-250,246.12,0
      + UILabel text="7ターン" fontSize=24 color=#fff0a8 outlineWidth=4 face=title
    s pos=0,-508,0
      + UISprite atlas=pages sprite=white size=680,160 color=#1c1533a6
    s pos=0,-429,0
      + UISprite atlas=pages sprite=white size=640,2 color=#f2b544cc
    label pos=-170,-430.54,0
      + UILabel text="クロスファイア" fontSize=17 align=right color=#fffaf0 outlineWidth=5
    gauge pos=7,-429,0
      + UISprite atlas=pages sprite=gauge size=334,46
    label pos=180,-430.12,0
      + UILabel text="62%" fontSize=26 align=left color=#fff0a8 outlineWidth=5 face=title
    btBlue pos=-248,-510,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=116,108
      ico-stay pos=0,23,0
        + UISprite atlas=pages sprite=ico-stay size=54,54
      label pos=0,-18.78,0
        + UILabel text="とどまる" fontSize=19 color=#fffaf0 outlineWidth=5
    btOrange pos=-124,-510,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-orange size=116,108
      ico-volley pos=0,23,0
        + UISprite atlas=pages sprite=ico-volley size=54,54
      label pos=0,-20.3,0
        + UILabel text="クロスファイア" fontSize=15 color=#fffaf0 outlineWidth=5
    btRed pos=0,-510,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-red size=116,108
      ico-crystal pos=0,23,0
        + UISprite atlas=pages sprite=ico-crystal size=54,54
      label pos=0,-18.78,0
        + UILabel text="捕獲" fontSize=19 color=#fffaf0 outlineWidth=5
    btViolet pos=124,-510,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-violet size=116,108
      ico-charge pos=0,23,0
        + UISprite atlas=pages sprite=ico-charge size=54,54
      label pos=0,-18.78,0
        + UILabel text="オート" fontSize=19 color=#fffaf0 outlineWidth=5
    btViolet pos=248,-510,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-violet size=116,108
      ico-cards pos=0,23,0
        + UISprite atlas=pages sprite=ico-cards size=54,54
      label pos=0,-18.78,0
        + UILabel text="控え" fontSize=19 color=#fffaf0 outlineWidth=5

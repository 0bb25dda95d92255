Home
  Back
    + UIPanel depth=0
    back-home pos=0,0,0
      + UITexture texture=back-home size=640,1136
  Body
    + UIPanel depth=10
    fumi-full pos=-130.5,58,0
      + UISprite atlas=pages sprite=fumi-full size=407,462
    s pos=148,125,0
      + UISprite atlas=pages sprite=t-bubble size=300,170
    talk pos=30,145,0
      + UILabel text="今夜の灯りは、いい色ね。\nもうひと勝負、いく？" fontSize=20 leading=1.7 align=left color=#1c1533
  Strip
    + UIPanel depth=20
    cell-quest pos=-464,-259,0
      + UISprite atlas=pages sprite=cell-quest size=408,230
    cell-shop pos=464,-259,0
      + UISprite atlas=pages sprite=cell-shop size=408,230
    t-cell-versus pos=0,-257,0
      + UISprite atlas=pages sprite=cell-versus-plain size=480,270
    badge pos=234,-132,0
      + UISprite atlas=pages sprite=badge size=48,48
    s pos=-72,-416,0
      + UISprite atlas=pages sprite=t-dot size=16,16 color=#fffaf07f
    s pos=-48,-416,0
      + UISprite atlas=pages sprite=t-dot size=16,16 color=#fffaf07f
    s pos=-24,-416,0
      + UISprite atlas=pages sprite=t-dot size=16,16 color=#fffaf07f
    s pos=0,-416,0
      + UISprite atlas=pages sprite=t-dot-on size=48,48
    s pos=24,-416,0
      + UISprite atlas=pages sprite=t-dot size=16,16 color=#fffaf07f
    s pos=48,-416,0
      + UISprite atlas=pages sprite=t-dot size=16,16 color=#fffaf07f
    s pos=72,-416,0
      + UISprite atlas=pages sprite=t-dot size=16,16 color=#fffaf07f
    night pos=-290,-259,0
      + UISprite atlas=pages sprite=white size=60,230 color=#2b235073
    night pos=290,-259,0
      + UISprite atlas=pages sprite=white size=60,230 color=#2b235073
    label pos=234,-131.88,0
      + UILabel text="!" fontSize=24 color=#fffaf0 face=title
    label pos=0,-354.04,0
      + UILabel text="いざ、対戦！" fontSize=42 color=#fffaf0 outlineWidth=9 face=title
  Top
    + UIPanel depth=30
    s pos=0,619,0
      + UISprite atlas=pages sprite=white size=680,338 color=#1c153399
    s pos=0,450,0
      + UISprite atlas=pages sprite=white size=640,2 color=#f2b544cc
    emblem pos=-262,508,0
      + UISprite atlas=pages sprite=emblem size=92,92
    s pos=-120,489,0
      + UISprite atlas=pages sprite=t-plate size=156,38 color=#2b2350cc
    ico-charge pos=-187,490,0
      + UISprite atlas=pages sprite=ico-charge size=46,46
    label pos=-80,488.74,0
      + UILabel text="28/30" fontSize=23 align=right color=#fff0a8 outlineWidth=4 face=title
    plus pos=-61,489,0
      + UISprite atlas=pages sprite=plus size=26,26
    s pos=37,489,0
      + UISprite atlas=pages sprite=t-plate size=122,38 color=#2b2350cc
    ico-gem pos=-13,490,0
      + UISprite atlas=pages sprite=ico-gem size=46,46
    label pos=90,488.74,0
      + UILabel text="1,240" fontSize=23 align=right color=#fff0a8 outlineWidth=4 face=title
    s pos=163,489,0
      + UISprite atlas=pages sprite=t-plate size=90,38 color=#2b2350cc
    ico-book pos=127,490,0
      + UISprite atlas=pages sprite=ico-book size=42,42
    label pos=198,488.74,0
      + UILabel text="86" fontSize=23 align=right color=#fff0a8 outlineWidth=4 face=title
    btViolet pos=266,510,0
      + UITouchArea size=92,96
      + UIButton
      + UISprite atlas=pages sprite=tile-violet size=92,96
      ico-menu pos=0,20,0
        + UISprite atlas=pages sprite=ico-menu size=40,40
      label pos=0,-24.3,0
        + UILabel text="メニュー" fontSize=15 color=#fffaf0 outlineWidth=4
    label pos=-204,533.5,0
      + UILabel text="灯守りのユイ" fontSize=25 align=left color=#fffaf0 outlineWidth=5
  Foot
    + UIPanel depth=30
    s pos=0,-613,0
      + UISprite atlas=pages sprite=white size=680,350 color=#1c1533cc
    s pos=0,-439,0
      + UISprite atlas=pages sprite=white size=640,2 color=#f2b544cc
    btBlue pos=-248,-508,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=116,108
      ico-cards pos=0,21,0
        + UISprite atlas=pages sprite=ico-cards size=60,60
      label pos=0,-20.02,0
        + UILabel text="編成" fontSize=21 color=#fffaf0 outlineWidth=5
    btBlue pos=-124,-508,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=116,108
      ico-gym pos=0,21,0
        + UISprite atlas=pages sprite=ico-gym size=60,60
      label pos=0,-20.02,0
        + UILabel text="ジム" fontSize=21 color=#fffaf0 outlineWidth=5
    btOrange pos=0,-508,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-orange size=116,108
      ico-news pos=0,21,0
        + UISprite atlas=pages sprite=ico-news size=60,60
      label pos=0,-20.02,0
        + UILabel text="おすすめ" fontSize=21 color=#fffaf0 outlineWidth=5
    btBlue pos=124,-508,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=116,108
      ico-board pos=0,21,0
        + UISprite atlas=pages sprite=ico-board size=60,60
      label pos=0,-20.02,0
        + UILabel text="通信板" fontSize=21 color=#fffaf0 outlineWidth=5
    btBlue pos=248,-508,0
      + UITouchArea size=116,108
      + UIButton
      + UISprite atlas=pages sprite=tile-blue size=116,108
      ico-gem pos=0,21,0
        + UISprite atlas=pages sprite=ico-gem size=60,60
      label pos=0,-20.02,0
        + UILabel text="ジェム" fontSize=21 color=#fffaf0 outlineWidth=5

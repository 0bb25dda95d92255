# Every widget of the kit, as a player meets it.
Kit
  + UIPanel
  + KitPage
  sheet
    + UISprite atlas=CommonUIAtlas sprite=panel-plain size=640,1136
  btOk pos=-160,500,0
    + UISprite atlas=CommonUIAtlas sprite=CommonUI_btn_05 size=280,88
    + UIButton clicked=@Kit.OnClickOk
    label pos=0,6,0
      + UILabel text=決定 fontSize=25 outlineWidth=5
  btNo pos=160,500,0
    + UISprite atlas=CommonUIAtlas sprite=CommonUI_btn_04 size=280,88
    + UIButton
    label pos=0,6,0
      + UILabel text=もどる fontSize=25 outlineWidth=5
  check pos=-220,410,0
    + UIWidget size=64,64
    + UIToggle mark=@checkMark changed=@Kit.OnToggle
    off
      + UISprite atlas=CommonUIAtlas sprite=check-off size=64,64
    checkMark
      + UISprite atlas=CommonUIAtlas sprite=check-on size=64,64
  tab1 pos=0,410,0
    + UISprite atlas=CommonUIAtlas sprite=switch-off
    + UIToggle mark=@tab1Mark group=1 value=true
    tab1Mark
      + UISprite atlas=CommonUIAtlas sprite=switch-on
  tab2 pos=160,410,0
    + UISprite atlas=CommonUIAtlas sprite=switch-off
    + UIToggle mark=@tab2Mark group=1
    tab2Mark
      + UISprite atlas=CommonUIAtlas sprite=switch-on
  name pos=0,320,0
    + UISprite atlas=CommonUIAtlas sprite=input size=508,76
    + UIInput limit=12 hint=名前を入れてください size=508,76
    nameText pos=-230,0,0
      + UILabel align=left fontSize=25 color=#1c1533
  gauge pos=0,240,0
    + UISprite atlas=CommonUIAtlas sprite=gauge-empty size=508,50
    + UIProgressBar foreground=@gaugeFill value=0.35
    gaugeFill pos=0,2,0
      + UISprite atlas=CommonUIAtlas sprite=gauge-fill size=484,24
  slider pos=0,170,0
    + UIWidget size=508,56
    + UISlider foreground=@sliderFill thumb=@sliderKnob steps=11 value=0.5
    track
      + UISprite atlas=CommonUIAtlas sprite=gauge-empty size=508,50
    sliderFill pos=0,2,0
      + UISprite atlas=CommonUIAtlas sprite=gauge-fill size=484,24
    sliderKnob
      + UISprite atlas=CommonUIAtlas sprite=knob
  choice pos=0,100,0
    + UISprite atlas=CommonUIAtlas sprite=input size=508,64
    + UIPopupList items=石,鋏,紙 value=石
    choiceText
      + UILabel fontSize=23 color=#1c1533
  frame pos=-20,-120,0
    + UISprite atlas=CommonUIAtlas sprite=t-plate size=508,320 color=#2b2350
  list pos=-20,-120,0
    + UIPanel depth=1 clipSize=488,300 softness=0,16
    + UIScrollView verticalBar=@bar
    rows
      + UIGrid cell=488,72 perLine=1
  barPanel pos=0,-120,0
    + UIPanel depth=2
    bar pos=262,0,0
      + UIWidget size=24,300
      + UIScrollBar foreground=@barFill background=@barBack fill=down
      barBack
        + UISprite atlas=CommonUIAtlas sprite=scroll-track size=12,300
      barFill
        + UISprite atlas=CommonUIAtlas sprite=scroll-thumb size=12,300
  strip pos=0,-380,0
    + UIPanel depth=1 clipSize=600,150 softness=40,0
    + UIScrollView axes=horizontal
    cells
      + UIWrapContent itemSize=220
      + UICenterOnChild centered=@Kit.OnCentered
      stone
        + UISprite atlas=CommonUIAtlas sprite=tile-red size=200,140
        + UIButton
        label
          + UILabel text=石 fontSize=40 outlineWidth=8 face=title
      scissors
        + UISprite atlas=CommonUIAtlas sprite=tile-blue size=200,140
        + UIButton
        label
          + UILabel text=鋏 fontSize=40 outlineWidth=8 face=title
      paper
        + UISprite atlas=CommonUIAtlas sprite=tile-violet size=200,140
        + UIButton
        label
          + UILabel text=紙 fontSize=40 outlineWidth=8 face=title
      lamp
        + UISprite atlas=CommonUIAtlas sprite=tile-orange size=200,140
        + UIButton
        label
          + UILabel text=灯 fontSize=40 outlineWidth=8 face=title
  item1 pos=-200,-510,0
    + UISprite atlas=CommonUIAtlas sprite=ico-stone size=80,80
    + TestItem
  item2 pos=0,-510,0
    + UISprite atlas=CommonUIAtlas sprite=ico-paper size=80,80
    + TestItem
